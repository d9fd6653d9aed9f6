#include "diagnostics/network/dns_message.h"

#include "engine/testing/scene_fixture.h"

using namespace Dns;

TEST(DnsMessage, Queries)
{
    EXPECT_EQ(CreateRequestMessage("a.bc", Address)->toHex(), "000001000001000000000000"
                                                              "0161026263"
                                                              "0000010001");
    EXPECT_EQ(ConvertToArpaAddress("1.2.3.4"), "4.3.2.1.in-addr.arpa");
    EXPECT_EQ(ConvertToArpaAddress("::1a"), "a.1." + QString("0.").repeated(30) + "ip6.arpa");
    EXPECT_FALSE(CreateRequestMessage("no address", Pointer));
}

TEST(DnsMessage, Replies)
{
    const QByteArray query = *CreateRequestMessage("a.bc", Address); // The answers begin at offset 0x16.
    const auto record = [](const char *type, const QByteArray &data) {
        const QByteArray bytes = QByteArray::fromHex(data);
        return QByteArray::fromHex(QByteArray("c00c") + type + "0001 0000003c 00") + char(bytes.size()) + bytes;
    };
    const QByteArray address = record("0001", "c0000207"), longLabel = "3f" + QByteArray(126, '6');
    const struct {
        char count;
        QByteArray records;
        const char *answers;
    } cases[] = {
        {0, "", ""},
        {2, address + record("001c", QByteArray(31, '0') + "1"), "192.0.2.7 ::1"},
        {2, record("0005", "0177 c00c") + address, "w.a.bc 192.0.2.7"},
        {1, record("000f", "000a 016d c00e"), "m.bc"},
        {2, record("0010", "026869") + address, "(対応していないType(16)の回答) 192.0.2.7"},
        {2, address, "unreadable"},
        {1, address.chopped(1), "unreadable"},
        {1, record("0001", "c000"), "unreadable"},
        {1, record("0005", "c022"), "unreadable"},      // A pointer to itself,
        {1, record("0005", "0177 c022"), "unreadable"}, // into its own name,
        {1, record("0005", "c024 00"), "unreadable"},   // and forward.
        {1, record("0005", longLabel.repeated(4) + "00"), "unreadable"},
    };
    for (const auto &[count, records, answers] : cases) {
        QByteArray reply = query + records;
        reply[7] = count;
        EXPECT_EQ(GetAnswersFromResponse(reply, query.size()).value_or(QStringList{"unreadable"}).join(' '), answers)
            << records.toHex().constData();
    }
    EXPECT_FALSE(GetAnswersFromResponse("short", 0));
}
