#pragma once

#include <QStringList>

// How awkward a line break before each of the words would be, from 0 to 3. Japanese has no spaces, but a phrase ends in
// hiragana and mostly begins in another script. A name in quotes or brackets is best left whole.
QList<qreal> awkwardnessOfBreaks(const QStringList &words);
