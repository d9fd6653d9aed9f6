#pragma once

#include "contents/book/book_data.h"
#include "engine/animation/animator.h"
#include "engine3d/templates/prefab.h"
#include "server/packages/release_scope.h"

#include <QVector3D>

// Turns a reading step into what the owner sees: the cover, the pictures at their anchors, and the end button.
// See BookStage.qml.
class quor_1076_book_operator : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1076BookOperator)
    // Each has the nine anchors as its children.
    SCENE_REF(QObject, flatAnchors)
    SCENE_REF(QObject, perspectiveAnchors)
    SCENE_REF(QObject, coverModel)
    SCENE_REF(Animator, coverAnimator)
    VIEW_STATE(bool, showsEndButton, false)

public:
    void SetBookMaster(const BookMaster &master, const quorAssetBundles::ReleaseScopeList &scopes);
    void setCover(const QImage &picture);
    void Operate(const QString &option);
    void ClearObj();

private:
    struct CmdDisplayObj {
        QPointer<QObject> obj;
        QVector3D posBase;
    };

    Task<> openCover();
    Task<> display(QList<BookMaster::DisplayParam> params);
    void place(const BookMaster::DisplayParam &param, const Prefab &picture);

    BookMaster m_master;
    quorAssetBundles::ReleaseScopeList m_scopes;
    bool m_isCoverOpen = false;
    // What the present step shows, with an id and without.
    QHash<QString, CmdDisplayObj> m_dictObj;
    QList<QPointer<QObject>> m_listObj;
};
