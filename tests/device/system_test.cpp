/*
 * Stores secrets, restarts and reads them back, then searches the files in the folder for their
 * plain text and finally takes the key file away.
 */
#include "engine/device/system.h"

#include <sys/stat.h>

#include "engine/device/files.h"
#include "engine/device/secrets.h"
#include "tests/rig/rig.h"

class SecretsTest : public Rig {};

TEST_F(SecretsTest, AreKeptEncrypted) {
  // The length is given because the token holds a zero byte, at which a C string would end; it
  // must come back with all 7 bytes.
  const std::string token("token\0\xff", 7), other = "EAAB-other-token";
  ASSERT_TRUE(Secrets::Set("FacebookAccessToken", token) && Secrets::Set("GoogleIdToken", other));
  Restart();
  EXPECT_EQ(Secrets::Get("FacebookAccessToken"), token);
  EXPECT_EQ(Secrets::Get("none"), std::nullopt);
  for (const Files::Entry& entry : Files::List("")) {
    const std::string bytes = Files::Read(entry.name).value_or("");
    EXPECT_FALSE(Contains(bytes, "EAAB") || Contains(bytes, "GoogleIdToken")) << entry.name;
  }
  struct stat key {};
  ASSERT_EQ(stat((Files::Folder() + "/secrets.key").c_str(), &key), 0);
  EXPECT_EQ(key.st_mode & 0777, 0600u);

  ASSERT_TRUE(Secrets::Delete("FacebookAccessToken"));
  EXPECT_EQ(Secrets::Get("FacebookAccessToken"), std::nullopt);
  EXPECT_EQ(Secrets::Get("GoogleIdToken"), other);

  Files::Delete("secrets.key");
  // Without its key an old entry reads as missing, and the next Set works again.
  EXPECT_EQ(Secrets::Get("GoogleIdToken"), std::nullopt);
  ASSERT_TRUE(Secrets::Set("GoogleIdToken", "new"));
  EXPECT_EQ(Secrets::Get("GoogleIdToken"), "new");
}
