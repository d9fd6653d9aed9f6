#pragma once

#include "ui/edit_page/edit_page.h"

// The page on which the owner types a trick's name or description. It stays open while its words are being saved.
class TrickWordsEditor : public EditPageBase {
    Q_OBJECT
    QML_ELEMENT

public:
    struct Rules {
        QString title, guide;
        int minLength = 1;
        int limit = 0;
        CharFilter::Rule filter;
        bool keepsOnlyKana = false;
    };

    void open(const QString &text, const Rules &rules);
    // Ends with the editing. Nothing when that was cancelled or the text is too short.
    Task<std::optional<QString>> edit();

    bool CheckActiveCompleteButton() const override { return words().size() >= m_rules.minLength; }
    Q_INVOKABLE void endEditing(bool wasCancelled);

private:
    QString words() const;

    Rules m_rules;
    std::function<void(std::optional<QString>)> m_onEnd;
};
