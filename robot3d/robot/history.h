#pragma once

#include "engine/support/log.h"

#include <algorithm>
#include <vector>

namespace quor_06_play {

// The last few values, in a ring that never grows.
template <class T> class History {
public:
    explicit History(int size) : m_history(std::max(size, 1)) {}

    int Count() const { return m_count; }
    void Clear() { m_count = 0; }

    void Add(const T &value)
    {
        m_end = (m_end + 1) % size();
        m_history[m_end] = value;
        m_count = std::min(m_count + 1, size());
    }

    // 0 is the newest. Beyond the kept ones it is an error, and gives an empty value.
    T GetNthLatest(int n) const
    {
        if (n < 0 || n >= m_count) {
            Log::error("History out of range");
            return {};
        }
        return m_history[(m_end - n + size()) % size()];
    }

private:
    int size() const { return int(m_history.size()); }

    std::vector<T> m_history;
    int m_end = -1;
    int m_count = 0;
};

} // namespace quor_06_play
