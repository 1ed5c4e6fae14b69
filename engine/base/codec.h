#pragma once

#include <optional>
#include <string>
#include <string_view>

// Bytes travel in std::string.
std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);

std::string Gzip(std::string_view bytes);
std::optional<std::string> Gunzip(std::string_view bytes, size_t mostBytes = 64 << 20);   // none when broken or larger than that

std::string Sha256Hex(std::string_view bytes);
std::string RandomBytes(size_t count);   // good enough for secrets
std::string ToHex(std::string_view bytes);
