/*
 * Tests templates from JSON to living objects, in a scene that can be advanced and touched. One
 * test builds a solid template with components, a clip and children and follows it through waking,
 * playing and a tap; another covers flat and built-in ones, and the last feeds in faulty data. A
 * small component defined here shows how references are filled and when. Files and pictures come
 * from lambdas in place of a package.
 */
#include "engine3d/templates/prefab.h"

#include "engine/animation/animator.h"
#include "engine/support/resources.h"
#include "engine3d/effects/audio_source.h"
#include "engine3d/effects/particle_effect.h"
#include "engine3d/physics/collider.h"
#include "engine3d/physics/rigid_body.h"
#include "engine3d/space/renderer.h"
#include "engine3d/templates/template_part.h"
#include "engine3d/testing/scene_3d_fixture.h"
#include "engine3d/touch/gesture.h"

#include <QJsonDocument>

namespace {

// Has a property for each way in which a reference is filled: a list of pointers, a QML list and a
// single pointer. It also notes how many stages it held on waking, which shows whether the fields
// were set in time.
class Stages : public Component {
    Q_OBJECT
    Q_PROPERTY(QList<QObject *> stages MEMBER stages)
    Q_PROPERTY(QQmlListProperty<Renderer> shadows READ shadowList)
    SCENE_OPTIONAL_REF(Renderer, main)

public:
    // The list property works on shadows itself, so what the builder appends is found there.
    QQmlListProperty<Renderer> shadowList() { return {this, &shadows}; }
    void awake() override { stagesAtAwake = stages.size(); }

    QList<QObject *> stages;
    QList<Renderer *> shadows;
    qsizetype stagesAtAwake = 0;
};

// Enrols the component before main() runs, which lets the JSON below name "Stages" and set these
// three fields.
const TemplateComponent<Stages> inTemplates("Stages", {"stages", "shadows", "main"});

class Templates : public Scene3DTest {
public:
    static Prefab read(const QByteArray &json)
    {
        // Any name but "dots" gives a null image, which the reader takes as missing.
        const auto picture = [](const QString &name) {
            return name == "dots" ? QImage(Resources::find("particle_heart", {"svg", "png"})) : QImage();
        };
        const auto file = [](const QString &name, const QStringList &) {
            return QHash<QString, QUrl>{{"cone", QUrl("#Cone")},
                                        {"bell", Resources::url("a-OneShot_tap_yes", {"wav"})},
                                        {"dots", Resources::picture("particle_heart")}}
                .value(name);
        };
        const QJsonDocument document = QJsonDocument::fromJson(json);
        EXPECT_TRUE(document.isObject()) << json.toStdString();
        // With "ja" as the language, the text below that has both "en" and "ja" is read from the
        // latter.
        return Prefab::read("thing", document.object(), {picture, file, "ja"});
    }
};

TEST_F(Templates, HoldAWholeThing)
{
    load3D({});
    const Prefab cake = read(R"({ "name": "Cake", "position": [0, 0.1, 0], "scale": 2,
        "components": { "BoxCollider": { "size": [0.2, 0.2, 0.2] }, "TapGesture": {}, "RigidBody": { "isKinematic": true },
                        "AudioSource": { "sound": "bell", "playOnAwake": true },
                        "Stages": { "stages": ["Whole", "", "Half"], "shadows": ["Half"], "main": "Whole" } },
        "clips": { "eat": { "tracks": [
            { "part": "Whole", "property": "position", "keys": [[0, [0, 0, 0]], [1, [0, 0, 0.1], "OutQuad"]] },
            { "part": "Whole", "property": "_EmissionColor", "keys": [[0, "black"], [1, "red"]] },
            { "part": "Half", "property": "active", "keys": [[0, false], [0.5, true]] } ] } },
        "children": [
            { "name": "Whole", "outline": [0, 0, 0.1, 0, 0.1, 0.06, 0, 0.06], "material": { "_MainTex": "dots" } },
            { "name": "Half", "active": false, "mesh": "cone", "scale": 0.05, "position": [0, 0.06, 0] },
            { "text": { "en": "Cake", "ja": "ケーキ" }, "color": "#c04060", "scale": 0.05, "position": [0, -0.05, 0] },
            { "effect": { "picture": "dots", "rate": 5, "loop": true } } ] })");
    // The empty name counts as an entry, so there are three and not two.
    EXPECT_EQ(cake.ask<Stages>([](Stages &asked) { return asked.stages.size(); }), 3);
    // The fields are filled on the sample too, but it never wakes, so the count stays at its
    // initial 0.
    EXPECT_EQ(cake.ask<Stages>(&Stages::stagesAtAwake), 0);
    EXPECT_FALSE(cake.has<SphereCollider>());

    const Stages *stages = cake.instantiate<Stages>(object("Background"));
    QObject *root = stages->object();
    // All three were there on waking, since the root becomes active after its components are
    // filled.
    EXPECT_EQ(stages->stagesAtAwake, 3);
    EXPECT_EQ(stages->stages[1], nullptr);
    EXPECT_EQ(stages->shadows.value(0)->object(), stages->stages[2]);
    // The outline reaches 0.1 from the axis and 0.06 up. Turned through the default 360 degrees it
    // is 0.2 wide and deep. The root's scale of 2 doesn't count in local bounds.
    EXPECT_TRUE(isNear(stages->main->localBounds().size(), {0.2f, 0.06f, 0.2f}, 0.001f));
    // Half starts inactive, and find() passes it over until the clip turns it on at 0.5.
    EXPECT_FALSE(world().find("Half"));
    EXPECT_TRUE(SceneTree::get<AudioSource>(root)->isPlaying());
    EXPECT_TRUE(SceneTree::get<RigidBody>(root)->isKinematic());

    SceneTree::get<Animator>(root)->play("eat");
    // Past the last key at 1, so every track has come to its final value.
    advance(1.1);
    shot("template");
    EXPECT_TRUE(world().find("Half"));
    // The root stands at y = 0.1 with scale 2, so the local z of 0.1 becomes 0.2 in the world.
    EXPECT_TRUE(isNear(transform("Whole").position(), {0, 0.1f, 0.2f}));
    EXPECT_EQ(stages->main->material().color("_EmissionColor"), QColor("red"));
    EXPECT_TRUE(SceneTree::first<ParticleEffect>(root)->isEmitting());

    int taps = 0;
    QObject::connect(SceneTree::get<TapGesture>(root), &TapGesture::tapped, [&] { ++taps; });
    // A finger comes down on the root's origin, inside its box collider, and the empty list below
    // lifts it again. A tap needs both.
    touch({windowPoint({0, 0.1f, 0})});
    touch({});
    EXPECT_EQ(taps, 1);
}

TEST_F(Templates, MayBeFlatOrBuiltIn)
{
    load3D({});
    // No parent is given, and "startClip" sets the clip going without a call to play().
    auto *banner = qobject_cast<QQuickItem *>(read(R"({ "flat": true, "picture": "dots", "size": [200, 100],
        "clips": { "rise": { "tracks": [{ "property": "position", "keys": [[0, [0, 0]], [1, [0, 300]]] }] } },
        "startClip": "rise", "children": [{ "text": "<b>Hello", "position": [0, -90] }] })")
                                                  .instantiate());
    const qreal before = banner->y();
    advance(1.1);
    // Up is positive in a template, while an item's y grows downwards: rising by 300 takes 300
    // from y.
    EXPECT_EQ(banner->y(), before - 300);

    EXPECT_TRUE(Prefab::builtIn("effects/Particles").has<ParticleEffect>());
    // An unknown scene gives an empty prefab, which makes null.
    EXPECT_FALSE(Prefab::builtIn("Nothing").instantiate());
}

// Each entry is valid JSON but breaks a rule of the reader. For instance, the edge has two points
// where three are needed, and 5000 particles living for 60 come to 300,000 at once, over the limit
// of 2000. A new rule in the reader deserves an entry here.
TEST_F(Templates, AreRefusedWhenDamaged)
{
    for (const char *damaged : {
             R"({"shape": "../secret.mesh"})",
             R"({"mesh": "/etc/passwd"})",
             R"({"shape": "Cube", "text": "two looks"})",
             R"({"outline": [1, 2, 3]})",
             R"({"edge": [0, 0, 1, 1], "thickness": 1})",
             R"({"position": [0, "up", 0]})",
             R"({"scale": 1e30})",
             R"({"children": [7]})",
             R"({"material": {"_MainTex": "http://elsewhere/straw"}})",
             R"({"material": {"baseColor": "red"}})",
             R"({"effect": {"rate": 5000, "lifetime": 60}})",
             R"({"components": {"Animator": {}}})",
             R"({"components": {"TapGesture": {"objectName": "x"}}})",
             R"({"components": {"AudioSource": {"sound": "file:///tmp/a.wav"}}})",
             R"({"components": {"Stages": {"stages": ["Nobody"]}}})",
             R"({"flat": true, "components": {"RigidBody": {}}})",
             R"({"clips": {"a": {"tracks": [{"property": "parent", "keys": [[0, 0]]}]}}})",
             R"({"clips": {"a": {"tracks": [{"property": "opacity", "keys": [[1, 0], [0, 1]]}]}}})",
             R"({"startClip": "none"})",
         })
        EXPECT_FALSE(read(damaged)) << damaged;
}

} // namespace

#include "prefab_test.moc"
