#pragma once

#include "services/documents/documents.h"

// Teams as the backend keeps them: "members", "privateData.memberCount" and each member's "User.guild" always agree.
namespace Teams {

constexpr int kMostMembers = 50;

int MemberAt(const Document& team, const std::string& player);   // -1: he is none
void Leave(const std::string& player);                           // as "leaveGuild" does; nothing without a team

}   // namespace Teams
