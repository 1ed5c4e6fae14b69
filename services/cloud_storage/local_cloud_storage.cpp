#include "engine/device/files.h"
#include "services/cloud_storage/cloud_storage.h"

namespace {

// The bucket is the folder cloud_storage in the data folder; of an address only the path counts.
class LocalCloudStorage : public CloudStorage {
  Task<std::string> GetBytesAsync(const std::string& location) override {
    return Answer<std::string>("CloudStorage.GetBytes", {{"location", location}}, [location] {
      const size_t scheme = location.find("://");
      const size_t host = scheme == std::string::npos ? 0 : location.find('/', scheme + 3);
      const std::string path = host == std::string::npos ? "" : location.substr(scheme == std::string::npos ? 0 : host + 1);
      const auto bytes = Files::Read("cloud_storage/" + path);
      if (!bytes) throw std::runtime_error("there is no such object");
      return *bytes;
    });
  }
};
SERVICE(CloudStorage, LocalCloudStorage, "local")

}   // namespace
