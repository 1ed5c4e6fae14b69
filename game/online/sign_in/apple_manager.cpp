/*
 * Answers each sign-in request at once with no credential, and offers helpers that make a random
 * nonce and its SHA-256 hash.
 */
#include "game/online/sign_in/apple_manager.h"

#include "engine/base/codec.h"

DESCRIBE(AppleManager)

void AppleManager::SignIn(const Action<std::optional<AppleCredential>>& callback) {
  if (callback) callback({});
}

std::string AppleManager::GenerateRandomString(int length) {
  static constexpr std::string_view kCharacters = "0123456789ABCDEFGHIJKLMNOPQRSTUVXYZabcdefghijklmnopqrstuvwxyz-._";
  if (length < 1) throw std::invalid_argument("Expected nonce to have positive length");
  std::string text;
  // Bytes of 64 and above, the table's length, are dropped and not wrapped, which keeps the
  // characters equally likely. About one byte in four fits, so 32 characters take around 8 rounds.
  while (text.size() < static_cast<size_t>(length))
    for (const char byte : RandomBytes(16))
      if (static_cast<unsigned char>(byte) < kCharacters.size() && text.size() < static_cast<size_t>(length))
        text += kCharacters[static_cast<unsigned char>(byte)];
  return text;
}

std::string AppleManager::GenerateSHA256NonceFromRawNonce(const std::string& rawNonce) { return Sha256Hex(rawNonce); }
