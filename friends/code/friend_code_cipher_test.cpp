/*
 * Checks the cipher against a known result, there and back, and against texts that must give none.
 */
#include "friends/code/friend_code_cipher.h"

#include "engine/testing/scene_fixture.h"

using namespace Util::Utility;
using FriendCode = SceneTest;

TEST_F(FriendCode, GoesBothWaysAndAnythingElseIsNone)
{
    EXPECT_EQ(Encrypt("hello", "fedcba9876543210", "0123456789abcdef"), "e+3OsGVfOJQQaXifNkYgkQ==");
    const QString code = R"({"cdid":"こむぎ","qrKey":"0123456789"})";
    EXPECT_EQ(Decrypt(Encrypt(code)), code);
    EXPECT_EQ(Decrypt(Encrypt("first\r\nsecond")), "first");
    // "AAAA" is valid Base64 but only 3 bytes, less than a block. The last text was made with the
    // key and vector given above, not the configured ones.
    for (const char *scanned : {"", "https://example.com/", "AAAA", "e+3OsGVfOJQQaXifNkYgkQ=="})
        EXPECT_FALSE(Decrypt(scanned)) << scanned;
}
