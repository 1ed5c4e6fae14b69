#pragma once

#include <string>
#include <typeinfo>

// A type's full name as data writes it: "MissionPass.RewardItem".
std::string TypeName(const std::type_info& type);
