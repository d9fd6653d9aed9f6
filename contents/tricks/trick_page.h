#pragma once

#include "contents/tricks/tricks_screen.h"

// The page about one trick: what it is, what can be done with it, and who likes it. TrickActions, TrickSharing and
// TrickEditing do what its buttons offer.
class quor_1044_content_Infomation : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(TrickInformation)

public:
    enum Offer { Nothing, Teach, TryOnly, ForgetOrTry };
    enum Ownership { NotLearned, PrivateOwned, SharedOwned, SharedReceived };
    Q_ENUM(Offer)
    Q_ENUM(Ownership)

    VIEW_STATE(QString, name, {})
    VIEW_STATE(QString, icon, {})
    VIEW_STATE(QString, picture, {})
    VIEW_STATE(QString, description, {})
    VIEW_STATE(QString, credits, {})
    VIEW_STATE(Offer, offer, Nothing)
    VIEW_STATE(Ownership, ownership, NotLearned)
    VIEW_STATE(int, likeCount, 0)
    VIEW_STATE(int, downloadCount, 0)
    VIEW_STATE(bool, isLiked, false)

public:
    void Open(Trick details, int likes, int downloads, bool liked);
    // After the record has been edited.
    void showWords();

    Q_INVOKABLE void toggleLike() { run(setLiked(!isLiked)); }

private:
    Task<> setLiked(bool liked);
    QString CreateAnotherText() const;

    Trick m_Details;
};
