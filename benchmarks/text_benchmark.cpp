/*
 * Times the laying out of 50 Japanese texts at once, with fresh texts in each round so that no
 * earlier layout can be reused.
 */
#include "benchmarks/benchmark.h"
#include "core/texts/string_id.h"
#include "ui/typesetting/hyphenation_text.h"

BENCHMARK(lineBreaking)
{
    constexpr int boxCount = 50;
    QStringList texts;
    for (const char16_t *text : TextRows::japanese) {
        // Short texts would fit on one line and leave nothing to break.
        if (QStringView(text).size() >= 30)
            texts.append(QString::fromUtf16(text));
    }
    QList<HyphenationTextLite *> boxes;
    while (boxes.size() < boxCount)
        boxes.append(
            world().spawn<HyphenationTextLite>("HyphenationTextLite", world().persistentRoot(), {{"width", 600}}));

    // Every round has texts that none before it had.
    const auto fillPage = [&] {
        for (HyphenationTextLite *box : boxes)
            box->setText(texts.takeLast());
    };
    // Each round uses up 50 texts, so 1,234 texts would allow 24 rounds and leave 34 over.
    bench.report("A page of 50 Japanese texts, laid out", bench.time(fillPage, int(texts.size()) / boxCount), 16.7,
                 "ms");
    bench.require(boxes.last()->property("lineCount").toInt() > 1, "the lines are broken");
}
