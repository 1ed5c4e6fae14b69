/*
 * Packs, encodes and hashes bytes with zlib and libsodium; the functions keep no state of their
 * own between calls. Input that can't be decoded gives an empty optional, while Gzip and
 * RandomBytes throw when their library can't start.
 */
#include "engine/base/codec.h"

#include <sodium.h>
#include <zlib.h>

#include <stdexcept>

std::string ToBase64(std::string_view bytes) {
  // The library counts its closing zero too: 3 bytes need 4 letters and 1 more.
  std::string out(sodium_base64_encoded_len(bytes.size(), sodium_base64_VARIANT_ORIGINAL), '\0');
  sodium_bin2base64(out.data(), out.size(), reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), sodium_base64_VARIANT_ORIGINAL);
  out.pop_back();   // its closing zero
  return out;
}

std::optional<std::string> FromBase64(std::string_view text) {
  // Four letters hold 3 bytes, and the extra 3 cover a rest of fewer than four. Blanks and line
  // breaks are skipped; another stray letter fails the call, as no end pointer is passed.
  std::string out(text.size() / 4 * 3 + 3, '\0');
  size_t length = 0;
  if (sodium_base642bin(reinterpret_cast<unsigned char*>(out.data()), out.size(), text.data(), text.size(), " \r\n\t", &length, nullptr,
                        sodium_base64_VARIANT_ORIGINAL) != 0)
    return {};
  out.resize(length);
  return out;
}

std::string Gzip(std::string_view bytes) {
  z_stream stream{};
  constexpr int kGzipHeader = 16;
  if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, MAX_WBITS + kGzipHeader, 8, Z_DEFAULT_STRATEGY) != Z_OK)
    throw std::runtime_error("no memory to pack");
  // With room for the worst case, a single deflate with Z_FINISH takes everything in.
  std::string out(deflateBound(&stream, bytes.size()), '\0');
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
  stream.avail_in = static_cast<uInt>(bytes.size());
  stream.next_out = reinterpret_cast<Bytef*>(out.data());
  stream.avail_out = static_cast<uInt>(out.size());
  deflate(&stream, Z_FINISH);
  out.resize(stream.total_out);
  deflateEnd(&stream);
  return out;
}

std::optional<std::string> Gunzip(std::string_view bytes, size_t mostBytes) {
  z_stream stream{};
  constexpr int kAnyHeader = 32;
  if (inflateInit2(&stream, MAX_WBITS + kAnyHeader) != Z_OK) return {};
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
  stream.avail_in = static_cast<uInt>(bytes.size());
  std::string out;
  int state = Z_OK;
  // The size is tested after each piece of up to 16 KB, so a small input that unpacks to far more
  // is given up early. One that breaks off ends the loop too, as inflate then no longer returns
  // Z_OK.
  while (state == Z_OK && out.size() <= mostBytes) {
    char buffer[16384];
    stream.next_out = reinterpret_cast<Bytef*>(buffer);
    stream.avail_out = sizeof buffer;
    state = inflate(&stream, Z_NO_FLUSH);
    out.append(buffer, sizeof buffer - stream.avail_out);
  }
  inflateEnd(&stream);
  return state == Z_STREAM_END && out.size() <= mostBytes ? std::optional(std::move(out)) : std::nullopt;
}

std::string Sha256Hex(std::string_view bytes) {
  std::string hash(crypto_hash_sha256_BYTES, '\0');
  crypto_hash_sha256(reinterpret_cast<unsigned char*>(hash.data()), reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
  return ToHex(hash);
}

std::string RandomBytes(size_t count) {
  if (sodium_init() < 0) throw std::runtime_error("the system gives no random numbers");
  std::string out(count, '\0');
  randombytes_buf(out.data(), count);
  return out;
}

std::string ToHex(std::string_view bytes) {
  std::string out;
  // The cast matters where char is signed, since a negative one would give an index below 0: 0xAF
  // becomes af.
  for (const char c : bytes) out += {"0123456789abcdef"[static_cast<unsigned char>(c) >> 4], "0123456789abcdef"[static_cast<unsigned char>(c) & 15]};
  return out;
}
