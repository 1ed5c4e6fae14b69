#pragma once

#include "engine/device/http.h"
#include "engine/time/time.h"

namespace TimeServer {

// A web site that tells the time with every answer.
class TimeServer {
 public:
  explicit TimeServer(std::string url) : _url(std::move(url)) {}
  virtual ~TimeServer() = default;
  const std::string& Url() const { return _url; }
  virtual DateTime GetTime(const HttpAnswer& request) const;   // on the device's clock; the minimum date when it told none

 private:
  std::string _url;
};

class GoogleServer : public TimeServer {
  using TimeServer::TimeServer;
};
class MicrosoftServer : public TimeServer {
  using TimeServer::TimeServer;
};
class AmazonServer : public TimeServer {
  using TimeServer::TimeServer;
};

std::vector<Shared<TimeServer>> AllServers();   // as assets/settings/time_servers.xml names them

}   // namespace TimeServer
