#pragma once

#include "engine/base/codec.h"

// Errors reach the caller.
class GZipProcessor {
 public:
  static std::string Compress(std::string_view data) { return Gzip(data); }
  static std::string Decompress(std::string_view data) {
    const auto bytes = Gunzip(data);
    if (!bytes) throw std::invalid_argument("These bytes are no whole gzip stream");
    return *bytes;
  }
};

// Large texts of the player's cloud document travel packed: gzip, then Base64. What can't be read gives "".
class StringCompression {
 public:
  static std::string Encode(const std::string& rawData) { return rawData.empty() ? "" : ToBase64(GZipProcessor::Compress(rawData)); }
  static std::string Decode(const std::string& rawData) {
    const auto packed = FromBase64(rawData);
    return packed ? Gunzip(*packed).value_or("") : "";
  }
};
