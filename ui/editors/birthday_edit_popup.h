#pragma once

#include "ui/editors/editor_popup.h"

// One wheel of the date picker.
class DateColumn : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The picker has its three")
    VIEW_STATE(QStringList, labels, {})
    VIEW_STATE(int, index, 0)
    // Counted from the left; -1 when hidden.
    VIEW_STATE(int, place, -1)

public:
    explicit DateColumn(QString (*label)(int)) : m_label(label) {}

    // The selected number keeps its row, available or not.
    void offer(int first, int last, const std::function<bool(int)> &isAvailable);
    Q_INVOKABLE void pick(int row);

    int selected = 1;

signals:
    void picked();

private:
    QString (*m_label)(int);
    QList<int> m_numbers;
};

// The date-of-birth picker. It offers only dates that exist and aren't in the future.
class quor_birthday_edit_popup : public EditorPopup {
    Q_OBJECT
    QML_NAMED_ELEMENT(QuorBirthdayEditPopup)
    Q_PROPERTY(DateColumn *year READ yearColumn CONSTANT)
    Q_PROPERTY(DateColumn *month READ monthColumn CONSTANT)
    Q_PROPERTY(DateColumn *day READ dayColumn CONSTANT)
    VIEW_STATE(int, columnCount, 3)

public:
    struct BirthDayData {
        QString ToYYYYMMDD() const;
        QString ToMMDD() const;
        QString ToYYYYMMDDForApi() const;
        QString ToMMDDForApi() const;
        bool IsEqual(const BirthDayData &other) const { return *this == other; }
        bool operator==(const BirthDayData &) const = default;

        int year = 0, month = 1, day = 1;
    };

    static constexpr int DEFAULT_YEAR_MIN = 1900;

    quor_birthday_edit_popup();

    // Outside Japan the year is hidden anyway. A hidden year is answered as it was given.
    void Setup(BirthDayData defaultValue, bool forceHideYear, std::function<void(BirthDayData)> onFinishEdit);
    // Ends when the picker has closed: with nothing, unless by OK.
    Task<std::optional<BirthDayData>> Ask(BirthDayData defaultValue, bool forceHideYear = false);
    bool CheckDate() const;

protected:
    void awake() override;
    void prepare() override;
    void report() override;

private:
    DateColumn *yearColumn() { return &m_year; }
    DateColumn *monthColumn() { return &m_month; }
    DateColumn *dayColumn() { return &m_day; }
    void arrangeColumns();
    void offerAvailableDates();

    DateColumn m_year, m_month, m_day;
    BirthDayData m_default;
    bool m_hidesYear = false;
    std::function<void(BirthDayData)> m_OnFinishEdit;
};
