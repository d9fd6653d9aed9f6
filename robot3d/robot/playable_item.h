#pragma once

#include "engine3d/effects/audio_source.h"
#include "engine3d/physics/rigid_body.h"

namespace quor_06_play::Item {

enum class SEEventType { Attach, Release };

// What all toys share. It stands beside the toy's RigidBody.
class PlayableItem : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Type itemType MEMBER ItemType)
    Q_PROPERTY(QString guideAnimationTemplate MEMBER GuideAnimationTemplate)
    // Each holds one of its sounds, the app's own or a package's.
    SCENE_OPTIONAL_REF(AudioSource, attachSound)
    SCENE_OPTIONAL_REF(AudioSource, releaseSound)

public:
    enum Type : int { Unknown, Ball, Bone, Dice };
    Q_ENUM(Type)

    Type ItemType = Unknown;
    QString GuideAnimationTemplate;
    // The robot is busy with it: it stays until that is over, whoever asks for its end.
    bool IsLocked = false;
    bool isDestroying = false;
    double createdTime = 0;

    Type type() const { return ItemType; }
    RigidBody *PhysicsBody() const;
    // Made on first use; none without a template.
    QObject *GuideAnimation();
    // Where free toys live: the node "ItemRoot", or the top of the view in a scene without one.
    QObject *ItemRoot();

    double elapsedTime() const;
    bool IsMoving() const;
    void ReserveDestroy() { isDestroying = true; }
    int GetFixShootNum() const { return std::min(shootNum(), existEnableNum()); }
    void SetAnimationType_Attached(QObject *parent, QObject *ozle);
    void SetAnimationType_Physics();
    void PlaySE(SEEventType type);

    // How many one throw makes, and how many may lie in the room.
    virtual int shootNum() const { return 1; }
    virtual int existEnableNum() const { return 1; }
    // Whether it is of the class that its ItemType promises.
    virtual bool isOfItsType() const { return false; }
    virtual void OnUpdate() {}
    virtual void CorrectItemTransformOnAttach(QObject *parent, QObject *ozle);
    virtual void ExProcAfterMivoAttach(QObject *, QObject *) { PlaySE(SEEventType::Attach); }
    virtual void ExProcBeforeMivoRelease() { PlaySE(SEEventType::Release); }
    virtual bool CanPlayItem() const { return true; }

protected:
    void awake() override;
    void update() override;

private:
    QPointer<QObject> m_guideAnimation;
    QPointer<QObject> m_itemRoot;
};

using ItemType = PlayableItem::Type;

} // namespace quor_06_play::Item
