/*
 * Keeps named secrets in one encrypted file, with the key in another. Each call reads and decrypts
 * the whole file anew, as nothing is held in memory between calls; a change then encrypts and
 * writes everything again.
 */
#include "engine/device/secrets.h"

#include <sodium.h>

#include "engine/base/base.h"
#include "engine/base/codec.h"
#include "engine/device/files.h"

namespace {

constexpr const char *kKeyFile = "secrets.key", *kFile = "secrets.bin";

const unsigned char* Bytes(const std::string& text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

std::optional<std::string> ReadKey() {
  auto key = Files::Read(kKeyFile);
  // A key of the wrong length counts as none, and the next WriteAll makes a new one.
  return key && key->size() == crypto_secretbox_KEYBYTES ? key : std::nullopt;
}

// All secrets are one JSON text behind a fresh nonce.
ValueMap ReadAll() {
  const auto key = ReadKey();
  const auto file = Files::Read(kFile);
  // The file is the nonce, then the box, which is longer than its text by the MAC. With 24 and 16
  // bytes, a text of 100 bytes makes a file of 140. Anything shorter than both together would make
  // the subtraction below wrap around.
  constexpr size_t kAround = crypto_secretbox_NONCEBYTES + crypto_secretbox_MACBYTES;
  if (!key || !file || file->size() < kAround) return {};
  std::string text(file->size() - kAround, '\0');
  if (crypto_secretbox_open_easy(Bytes(text), Bytes(*file) + crypto_secretbox_NONCEBYTES, file->size() - crypto_secretbox_NONCEBYTES, Bytes(*file),
                                 Bytes(*key)) != 0) {
    Log::Warning("The stored secrets can't be read with their key: they count as lost");
    return {};
  }
  return Json::Parse(text).Get<ValueMap>();
}

bool WriteAll(const ValueMap& secrets) {
  auto key = ReadKey();
  if (!key) {
    key = RandomBytes(crypto_secretbox_KEYBYTES);
    // The key is stored before anything is encrypted with it; if that fails, the old secrets file
    // stays untouched.
    if (!Files::Write(kKeyFile, *key)) return false;
  }
  const std::string text = Json::Write(secrets), nonce = RandomBytes(crypto_secretbox_NONCEBYTES);
  std::string box(text.size() + crypto_secretbox_MACBYTES, '\0');
  crypto_secretbox_easy(Bytes(box), Bytes(text), text.size(), Bytes(nonce), Bytes(*key));
  return Files::Write(kFile, nonce + box);
}

}   // namespace

std::optional<std::string> Secrets::Get(const std::string& name) {
  const Value found = ReadAll().Get(name);
  return found ? FromBase64(found.Get<std::string>()) : std::nullopt;
}

bool Secrets::Set(const std::string& name, const std::string& secret) {
  const ValueMap all = ReadAll();
  all.Set(name, ToBase64(secret));   // JSON would mend bytes that are no text
  return WriteAll(all);
}

bool Secrets::Delete(const std::string& name) {
  const ValueMap all = ReadAll();
  // A name that isn't there counts as deleted, without writing.
  return !all.Remove(name) || WriteAll(all);
}
