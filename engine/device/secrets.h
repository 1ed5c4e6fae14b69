#pragma once

#include <optional>
#include <string>

// What must not lie about in the clear: sign-in tokens. Kept by name, encrypted, apart from the player's store. The key is a file
// of its own in the data folder, readable by the player's account alone.
namespace Secrets {

std::optional<std::string> Get(const std::string& name);   // none also when key or file were lost
[[nodiscard]] bool Set(const std::string& name, const std::string& secret);
[[nodiscard]] bool Delete(const std::string& name);   // true when it is gone

}   // namespace Secrets
