#pragma once

#include <QList>

// The only source of chance for the app's logic. Main thread only.
namespace Chance {

// From 0 up to, but without, 1. Every other draw uses one of these.
double value();
// Without `end`; an empty range gives `first`.
int range(int first, int end);
double range(double low, double high);

void seed(quint32 seed);
// The next results of value(), for tests.
void script(const QList<double> &values);

} // namespace Chance
