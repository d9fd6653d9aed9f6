/*
 * Keeps the table of the component kinds that a template may hold. Static objects enrol themselves
 * in it, those below and others elsewhere, and the reader looks them up by name.
 */
#include "engine3d/templates/template_component.h"

#include "engine3d/effects/audio_source.h"
#include "engine3d/physics/collider.h"
#include "engine3d/physics/rigid_body.h"
#include "engine3d/touch/gesture.h"

namespace {

QHash<QString, const TemplateComponentKind *> &kinds()
{
    // Made on the first call, so the table is there even if a static object of another .cpp enrols
    // before those of this one are made.
    static QHash<QString, const TemplateComponentKind *> byName;
    return byName;
}

// Static objects of one .cpp are made in the order written: this list must precede the colliders,
// and cylinder must precede capsule, which copies its fields.
const QStringList ofColliders{"center", "isTrigger", "isTouchable"};
const TemplateComponent<BoxCollider> box("BoxCollider", ofColliders + QStringList{"size"});
const TemplateComponent<SphereCollider> sphere("SphereCollider", ofColliders + QStringList{"radius"});
const TemplateComponent<CylinderCollider> cylinder("CylinderCollider", ofColliders + QStringList{"radius", "height"});
const TemplateComponent<CapsuleCollider> capsule("CapsuleCollider", cylinder.fields);
const TemplateComponent<RigidBody> body("RigidBody",
                                        {"isKinematic", "useGravity", "mass", "drag", "angularDrag", "friction",
                                         "bounciness", "maxAngularVelocity", "movesAlong", "turnsAbout"});
const TemplateComponent<TapGesture> tap("TapGesture");
const TemplateComponent<AudioSource> sound("AudioSource", {"sound", "loop", "volume", "playOnAwake"});

} // namespace

const TemplateComponentKind *TemplateComponentKind::named(const QString &name)
{
    return kinds().value(name);
}

void TemplateComponentKind::enrol(const QString &name) const
{
    // The table keeps the bare pointer, so a kind must live as long as it can be looked up. A
    // second kind of the same name replaces the first.
    kinds().insert(name, this);
}
