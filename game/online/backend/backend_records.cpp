/*
 * Reads the query parameters of a link into a map, as plain text without any percent-decoding.
 */
#include "game/online/backend/backend_records.h"

Map<std::string, std::string> ShareUtils::GetParametersFromUrl(const std::string& link) {
  Map<std::string, std::string> parameters;
  const size_t query = link.find('?');
  if (query == std::string::npos) return parameters;
  for (const std::string& piece : Split(std::string_view(link).substr(query), "&")) {
    // The first piece still carries the "?", which is removed here: "?a=1&b=2" gives a=1 and b=2.
    const auto parts = Split(ReplaceAll(piece, "?", ""), "=");
    if (parts.size() > 1) parameters.Set(parts[0], parts[1]);
  }
  return parameters;
}
