/*
 * Tidies strings and lays out text boxes, which it reaches through their dynamic properties
 * instead of a common C++ type.
 */
#include "core/names/text_utility.h"

#include "engine/scene/scene_tree.h"

#include <QRegularExpression>

QString Util::Utility::CheckTextNum(QQuickItem *box, const QString &checkText)
{
    box->setProperty("elide", Qt::ElideRight);
    return checkText;
}

QString Util::Utility::RemoveNewLineFromText(QString text, bool needSpace)
{
    // The pair stands first, so that a Windows line end is replaced once: "a\r\nb" becomes "a b",
    // with one space.
    static const QRegularExpression lineBreak("\r\n|\r|\n");
    return text.replace(lineBreak, needSpace ? " " : "");
}

QString Util::Utility::TrimStartEndText(const QString &text)
{
    return text.trimmed();
}

QString Util::TextUtility::SetText(QQuickItem *box, const QString &text)
{
    box->setProperty("text", text);
    SceneTree::layOut(box);
    return box->property("text").toString();
}

TaskHandle Util::TextUtility::ForceMeshUpdateWithChildren(Component &host, QQuickItem *target, int procCountLimit)
{
    // Weak pointers, because a box can be destroyed while the task waits for a frame.
    QList<QPointer<QQuickItem>> boxes;
    for (QQuickItem *item : SceneTree::all<QQuickItem>(target)) {
        if (item->property("text").isValid())
            boxes.append(item);
    }
    return host.run([=]() -> Task<> {
        for (int count = 0; const auto &box : boxes) {
            if (box)
                SceneTree::layOut(box);
            // With a limit of 2 the task waits after the third box, the sixth and so on; destroyed
            // boxes count too.
            if (++count % (procCountLimit + 1) == 0)
                co_await nextFrame();
        }
    });
}
