/*
 * Checks the round trip through Compress and Decompress, and which inputs Decompress must refuse.
 */
#include "core/json/compress_function.h"

#include <gtest/gtest.h>

using namespace Util::CompressFunction;

TEST(CompressFunction, GivesBackWhatItWasGiven)
{
    QByteArray numbers;
    for (int i = 0; i < 20000; ++i)
        numbers += QByteArray::number(i * 7919);
    // 4096 zeros fill one block of the output loop exactly, and `numbers` needs many blocks.
    for (const QByteArray &bytes : {QByteArray(), QByteArray("woof"), QByteArray(4096, '\0'), numbers})
        EXPECT_TRUE(Decompress(Compress(bytes)) == bytes) << bytes.size();
}

TEST(CompressFunction, ReadsWhatGzipWritesAndNothingLess)
{
    const QByteArray woof = QByteArray::fromHex("1f8b08000000000000032bcfcf4f0300217893d204000000");
    EXPECT_TRUE(Decompress(woof) == QByteArray("woof"));
    EXPECT_TRUE(Decompress(woof + woof) == QByteArray("woofwoof"));
    EXPECT_FALSE(Decompress(woof.chopped(1)));
    EXPECT_FALSE(Decompress("woof"));
    EXPECT_FALSE(Decompress({}));
    // Each member is 1 MiB, but the limit of 16 MiB counts the output of all 17 together.
    EXPECT_FALSE(Decompress(Compress(QByteArray(1 << 20, 0)).repeated(17)));
}
