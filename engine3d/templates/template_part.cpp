/*
 * Reads a template's JSON into a tree of TemplatePart, or a material alone into a map, and gives
 * none if anything in it is at fault. A Reader goes from the root down; its helpers check what
 * they take, note the first fault in problem and go on with some default. Names of parts and
 * references to them are gathered on the way and compared at the end. A tree read after a fault is
 * incomplete, so it is handed out only while problem is empty.
 */
#include "engine3d/templates/template_part.h"

#include "engine/support/resources.h"
#include "engine3d/space/axes.h"
#include "engine3d/space/component_3d.h"
#include "engine3d/space/material_3d.h"

#include <QEasingCurve>
#include <QFontMetrics>
#include <QJsonArray>
#include <QMetaProperty>
#include <QPainter>

namespace {

using Types = QMap<QString, int>;
// These are QMetaType ids, so valueOr() can pass the id of a C++ type, and component() that of a
// property, straight to value().
constexpr int flag = QMetaType::Bool, number = QMetaType::Double, text = QMetaType::QString, colour = QMetaType::QColor,
              pair = QMetaType::QVector2D, vector = QMetaType::QVector3D;

// The limits for one template: its parts, the particles alive at once in one effect, the UTF-16
// units of one text, and the size of a number on either side of zero. The rectangles made for
// texts aren't counted as parts.
constexpr int mostParts = 2000;
constexpr int mostParticles = 2000;
constexpr int longestText = 200;
constexpr double largestNumber = 100'000;

// clang-format off
const Types materialTypes{{"_Color", colour}, {"_EmissionColor", colour}, {"_MainTex", text}, {"tiles", pair},
                          {"roughness", number}, {"metalness", number}, {"unlit", flag}, {"seeThrough", flag}};
const Types effectTypes{{"picture", text}, {"color", colour}, {"colorVariation", number}, {"size", number},
                        {"endSize", number}, {"sizeVariation", number}, {"tilt", number}, {"burst", number},
                        {"rate", number}, {"origin", vector}, {"radius", number}, {"velocity", vector},
                        {"spread", vector}, {"gravity", number}, {"duration", number}, {"startDelay", number},
                        {"lifetime", number}, {"loop", flag}, {"playOnAwake", flag}};
// What a track may move, and the type its keys are read as. Any other property, such as "parent",
// is refused.
const Types trackTypes{{"position", vector}, {"rotation", vector}, {"scale", vector}, {"opacity", number},
                       {"active", flag}, {"shown", flag}, {"_Color", colour}, {"_EmissionColor", colour}};
// clang-format on

QImage lettering(const QString &words, const QColor &ink)
{
    QFont font;
    font.setPixelSize(64);
    font.setBold(true);
    // At least one pixel each way, so that an empty text still gives an image to paint on, and a
    // height that solidLook() can divide by.
    QImage image(QFontMetrics(font).size(0, words).expandedTo({1, 1}), QImage::Format_ARGB32);
    // Clear, but in the ink's own colour: where filtering mixes the edge of a letter with its
    // ground, no black creeps in.
    image.fill(QColor(ink.red(), ink.green(), ink.blue(), 0));
    QPainter painter(&image);
    painter.setFont(font);
    painter.setPen(ink);
    painter.drawText(image.rect(), Qt::AlignCenter, words);
    return image;
}

// Reads on after a fault and keeps the first.
class Reader {
public:
    Reader(const TemplateAssets &assets, bool isFlat) : m_assets(assets), m_isFlat(isFlat) {}

    TemplatePart whole(const QJsonObject &data);
    QVariantMap material(const QJsonValue &data);

    QString problem;

private:
    bool check(bool holds, const QString &fault);
    QJsonObject record(const QJsonValue &data, const QStringList &keys);
    QJsonArray list(const QJsonValue &data);
    QVariant value(const QJsonValue &data, int type);
    template <class T> T valueOr(const QJsonValue &data, T absent);
    QVariantMap values(const QJsonValue &data, const Types &types);
    QVariant points(const QJsonValue &data, int fewest);
    QUrl file(const QJsonValue &name, const QStringList &endings);
    QImage picture(const QString &name);
    QString words(const QJsonValue &data);

    TemplatePart part(const QJsonValue &source);
    void solidLook(const QJsonObject &data, TemplatePart &part);
    void flatLook(const QJsonObject &data, TemplatePart &part);
    void effect(const QJsonValue &data, TemplatePart &part);
    TemplatePart::Attachment component(const QString &name, const QJsonValue &data);
    TemplatePart::Clip clip(const QString &name, const QJsonValue &source);
    TemplatePart::Track track(const QJsonValue &source);

    // Held by reference, so the assets must outlive the reader.
    const TemplateAssets &m_assets;
    const bool m_isFlat;
    // One entry for each part read, unnamed ones too, so its size is the count held against
    // mostParts.
    QStringList m_names;
    // Names of parts used by components and tracks, which whole() checks once every part is known.
    QStringList m_references;
};

// Gives the condition back, so that a caller can note a fault and choose what to go on with in one
// step.
bool Reader::check(bool holds, const QString &fault)
{
    if (!holds && problem.isEmpty())
        problem = fault;
    return holds;
}

// A missing entry counts as an empty object, but null or a list is a fault. So is a key outside
// the given ones, which means a misspelt key is reported and not passed over.
QJsonObject Reader::record(const QJsonValue &data, const QStringList &keys)
{
    check(data.isObject() || data.isUndefined(), "an object is none");
    for (const QString &key : data.toObject().keys())
        check(keys.contains(key), "\"" + key + "\" is unknown here");
    return data.toObject();
}

QJsonArray Reader::list(const QJsonValue &data)
{
    check(data.isArray() || data.isUndefined(), "a list is none");
    return data.toArray();
}

QVariant Reader::value(const QJsonValue &data, int type)
{
    // An index past the end, or data that are no array, give undefined, which fails as a number.
    // So a list that is too short is caught without a check of its length.
    const auto element = [&](int index) { return value(data[index], number).toFloat(); };
    switch (type) {
    case flag: check(data.isBool(), "true or false is expected"); return data.toBool();
    case text: check(data.isString(), "a text is expected"); return data.toString("");
    case colour:
        check(QColor::isValidColorName(data.toString()), "a colour is expected");
        return QColor(data.toString());
    case pair: return QVector2D(element(0), element(1));
    case vector:
        // One number serves all three axes: "scale": 2 is read as (2, 2, 2).
        if (data.isDouble())
            return QVector3D(1, 1, 1) * value(data, number).toFloat();
        // Two numbers leave z at 0: [0, -90] becomes (0, -90, 0), which suits flat parts.
        return QVector3D(element(0), element(1), data.toArray().size() == 2 ? 0 : element(2));
    // Also serves the int and float properties of components, as setProperty() converts the
    // double. A number over the limit, such as 1e30, is noted as a fault and read as 0.
    default:
        const bool fits = data.isDouble() && std::abs(data.toDouble()) <= largestNumber;
        return check(fits, "a number is expected") ? data.toDouble() : 0;
    }
}

// The type to read follows from the default: 1.0 asks for a number, QVector3D() for a vector. The
// default stands in for a missing entry alone; null is read like any value and fails.
template <class T> T Reader::valueOr(const QJsonValue &data, T absent)
{
    return data.isUndefined() ? absent : value(data, qMetaTypeId<T>()).template value<T>();
}

QVariantMap Reader::values(const QJsonValue &data, const Types &types)
{
    QVariantMap read;
    for (const QString &key : record(data, types.keys()).keys())
        read.insert(key, value(data[key], types.value(key)));
    return read;
}

// Reads coordinates in metres into one list of x and y by turns, in scene units. The least is
// counted in points, not numbers: an outline needs 2 points, so 4 numbers, and an edge 3 points,
// so 6. [1, 2, 3] fails on both the count and being odd.
QVariant Reader::points(const QJsonValue &data, int fewest)
{
    QList<qreal> pairs;
    for (const QJsonValue &metres : list(data))
        pairs.append(value(metres, number).toDouble() * Axes::unitsPerMetre);
    check(pairs.size() >= 2 * fewest && pairs.size() % 2 == 0, "an outline isn't made of pairs");
    return QVariant::fromValue(pairs);
}

QUrl Reader::file(const QJsonValue &name, const QStringList &endings)
{
    // The data give a name, which the assets turn into a URL. An empty one means there is no such
    // file.
    const QUrl url = m_assets.file(name.toString(), endings);
    check(!url.isEmpty(), "the package has no " + name.toString());
    return url;
}

QImage Reader::picture(const QString &name)
{
    const QImage read = m_assets.picture(name);
    check(!read.isNull(), "the package has no " + name);
    return read;
}

QString Reader::words(const QJsonValue &data)
{
    // Tries the app's language, then "en". An object with neither gives undefined and so fails as
    // a text. For a plain text this choice isn't used.
    const QJsonValue own = data[m_assets.language].isString() ? data[m_assets.language] : data["en"];
    const QString read = value(data.isObject() ? own : data, text).toString();
    return check(read.size() <= longestText, "a text is too long") ? read : QString();
}

QVariantMap Reader::material(const QJsonValue &data)
{
    QVariantMap read = values(data, materialTypes);
    // The name gives way to the image itself, so whoever applies the material needs no access to
    // the package.
    if (read.contains(Material3D::mainTexture))
        read[Material3D::mainTexture] = picture(read[Material3D::mainTexture].toString());
    return read;
}

TemplatePart Reader::whole(const QJsonObject &data)
{
    QJsonObject root = data;
    // The constructor has been told this already. It belongs to the root alone, so part() refuses
    // it as an unknown key in a child.
    root.remove("flat");
    const TemplatePart read = part(root);
    // Done last, because a component or a track may name a part that comes later in the tree. An
    // empty name is allowed: it means null in a component and the part itself in a track.
    for (const QString &name : std::as_const(m_references))
        check(name.isEmpty() || m_names.contains(name), "no part is called " + name);
    return read;
}

TemplatePart Reader::part(const QJsonValue &source)
{
    const QStringList common{"name",  "tag",     "active",     "shown", "position",  "rotation", "scale",
                             "color", "opacity", "components", "clips", "startClip", "children", "text"};
    const QStringList flat{"picture", "size", "fontSize"};
    const QStringList solid{"shape", "outline", "arc", "edge", "thickness", "mesh", "effect", "material"};
    // The allowed keys depend on the kind of template, so "mesh" in a flat part is refused as
    // unknown.
    const QJsonObject data = record(source, common + (m_isFlat ? flat : solid));

    TemplatePart part{.name = valueOr(data["name"], QString()),
                      .tag = valueOr(data["tag"], QString()),
                      .isFlat = m_isFlat,
                      .active = valueOr(data["active"], true),
                      .shown = valueOr(data["shown"], true),
                      .position = valueOr(data["position"], QVector3D()),
                      .rotation = valueOr(data["rotation"], QVector3D()),
                      .scale = valueOr(data["scale"], QVector3D(1, 1, 1)),
                      .startClip = valueOr(data["startClip"], QString())};
    m_names.append(part.name);
    // Past the limit a part returns before its look and children are read, so the walk goes no
    // deeper.
    if (!check(m_names.size() <= mostParts, "it has too many parts"))
        return part;

    m_isFlat ? flatLook(data, part) : solidLook(data, part);
    // Must follow the look, since some looks assign the fields as a whole and would drop the
    // opacity.
    part.fields["opacity"] = valueOr(data["opacity"], 1.0);

    const QJsonValue components = data["components"], clips = data["clips"];
    // The object's own keys are passed as the allowed ones, so record() checks here merely that it
    // is an object. Whether a name is a known component is left to component().
    for (const QString &name : record(components, components.toObject().keys()).keys())
        part.components.append(component(name, components[name]));
    for (const QString &name : record(clips, clips.toObject().keys()).keys())
        part.clips.append(clip(name, clips[name]));
    // The clip must be one of this part's own, not of a parent or child.
    check(part.startClip.isEmpty() || clips[part.startClip].isObject(), "no clip is called " + part.startClip);
    for (const QJsonValue &child : list(data["children"]))
        part.children.push_back(this->part(child));
    return part;
}

// Picks the look and its fields by the one key that is present. A part with none becomes an
// EmptyNode, which can still hold children, components and clips.
void Reader::solidLook(const QJsonObject &data, TemplatePart &part)
{
    const QStringList looks{"shape", "outline", "edge", "mesh", "text", "effect"};
    // With two looks the first branch below would win and the other would go unnoticed.
    check(std::ranges::count_if(looks, [&](const QString &look) { return data.contains(look); }) <= 1,
          "a part has two looks");
    part.look = "Solid";
    // Read whatever the look is, so a fault is found even where the material goes unused.
    part.material = material(data["material"]);

    if (data.contains("shape")) {
        const QString shape = data["shape"].toString();
        check(QStringList{"Sphere", "Cube", "Cylinder", "Cone", "Rectangle"}.contains(shape), shape + " is no shape");
        // Qt Quick 3D takes a source beginning with '#' as one of its built-in meshes.
        part.fields["source"] = QUrl('#' + shape);
    } else if (data.contains("outline")) {
        part.fields = {{"arc", valueOr(data["arc"], 360.0)}, {"outline", points(data["outline"], 2)}};
    } else if (data.contains("edge")) {
        part.look = "Slab";
        part.fields = {{"thickness", value(data["thickness"], number).toDouble() * Axes::unitsPerMetre},
                       {"edge", points(data["edge"], 3)}};
    } else if (data.contains("mesh")) {
        part.fields["source"] = file(data["mesh"], {"mesh"});
    } else if (data.contains("text")) {
        const QString read = words(data["text"]);
        const QImage picture = lettering(read, valueOr(data["color"], QColor(Qt::black)));
        // Each line adds 1 to the height and the width keeps the picture's proportions: two lines
        // in a picture of 200 by 160 give 2 * 200 / 160 = 2.5 by 2. The rectangle is a child of
        // its own so that this stretching doesn't reach the part's other children.
        const float lines = read.count('\n') + 1;
        part.look = "EmptyNode";
        part.children.push_back(
            {.scale = {lines * picture.width() / picture.height(), lines, 1},
             .look = "Solid",
             .fields = {{"source", QUrl("#Rectangle")}, {"castsShadows", false}},
             .material = {{Material3D::mainTexture, picture}, {"unlit", true}, {"seeThrough", true}}});
    } else if (data.contains("effect")) {
        effect(data["effect"], part);
    } else {
        part.look = "EmptyNode";
    }
}

void Reader::flatLook(const QJsonObject &data, TemplatePart &part)
{
    const QVector2D size = valueOr(data["size"], QVector2D());
    part.look = "FlatPart";
    // A missing size goes on as 0 by 0. A font size outside 1 to 400 is brought to the nearer end
    // and not refused, so 1000 becomes 400.
    part.fields = {{"width", size.x()},
                   {"height", size.y()},
                   {"color", valueOr(data["color"], QColor(Qt::black))},
                   {"fontSize", std::clamp(valueOr(data["fontSize"], 32.0), 1.0, 400.0)}};
    if (data.contains("picture"))
        part.fields["picture"] = picture(data["picture"].toString());
    if (data.contains("text"))
        part.fields["text"] = words(data["text"]);
}

void Reader::effect(const QJsonValue &data, TemplatePart &part)
{
    part.look = "Particles";
    part.fields = values(data, effectTypes);
    // The defaults serve the sum below; the fields hold just what the data set.
    const double rate = data["rate"].toDouble(10), lifetime = data["lifetime"].toDouble(1);
    const double burst = data["burst"].toDouble();
    // Rate times lifetime, plus the burst, is how many can be alive at once: 5 a second for 1
    // second makes 5. The minimum is checked too, as a negative number would pull the sum down and
    // slip past the limit.
    check(std::min({rate, lifetime, burst}) >= 0 && rate * lifetime + burst <= mostParticles, "too many particles");

    const QString picture = data["picture"].toString("particle_glow");
    // The package's picture has precedence. The assets are asked directly, as picture() would note
    // a fault, while a miss here may still be one of the app's own "particle_" pictures. When an
    // image is found the name is removed, leaving the builder to put the image in.
    part.particle = m_assets.picture(picture);
    if (!part.particle.isNull())
        part.fields.remove("picture");
    else
        check(picture.startsWith("particle_") && !Resources::picture(picture).isEmpty(), "there is no " + picture);
}

TemplatePart::Attachment Reader::component(const QString &name, const QJsonValue &data)
{
    TemplatePart::Attachment read{.kind = TemplateComponentKind::named(name)};
    // Everything below reads through the kind, so an unknown name has to end here.
    if (!check(read.kind, name + " is no component for templates"))
        return read;
    check(!m_isFlat || !read.kind->type->inherits(&Component3D::staticMetaObject), name + " isn't flat");

    for (const QString &field : record(data, read.kind->fields).keys()) {
        // The declared type decides how the data are read. A pointer takes one name of a part; a
        // QML list, or a type whose name ends in "*>" such as QList<QObject *>, takes several; the
        // rest are values. Objects don't exist yet, so the names are kept for the builder to
        // resolve.
        const QMetaType type = read.kind->type->property(read.kind->type->indexOfProperty(field.toUtf8())).metaType();
        if (type.flags() & QMetaType::PointerToQObject) {
            read.references[field] = {value(data[field], text).toString()};
        } else if (type.flags() & QMetaType::IsQmlList || QByteArray(type.name()).endsWith("*>")) {
            for (const QJsonValue &part : list(data[field]))
                read.references[field].append(value(part, text).toString());
        } else if (type.id() == QMetaType::QStringList) {
            QStringList texts;
            for (const QJsonValue &each : list(data[field]))
                texts.append(value(each, text).toString());
            read.values[field] = texts;
        } else if (field == "sound") {
            // Told by the field's name, whatever the component. The data name a file and the URL
            // found for it is stored.
            read.values[field] = file(data[field], {"wav"}).toString();
        } else {
            read.values[field] = value(data[field], type.id());
        }
        // For a field that holds a plain value this is an empty list and adds nothing.
        m_references += read.references.value(field);
    }
    return read;
}

TemplatePart::Clip Reader::clip(const QString &name, const QJsonValue &source)
{
    const QJsonObject data = record(source, {"length", "loop", "tracks"});
    TemplatePart::Clip read{name, valueOr(data["length"], 0.0), valueOr(data["loop"], false)};
    for (const QJsonValue &entry : list(data["tracks"]))
        read.tracks.append(track(entry));
    return read;
}

TemplatePart::Track Reader::track(const QJsonValue &source)
{
    const QJsonObject data = record(source, {"part", "property", "keys"});
    TemplatePart::Track read{valueOr(data["part"], QString()), data["property"].toString()};
    // Added even when empty, which whole() lets pass.
    m_references.append(read.part);
    check(trackTypes.contains(read.property), "a track can't move " + read.property);

    double latest = 0;
    for (const QJsonValue &key : list(data["keys"])) {
        const double time = value(key[0], number).toDouble();
        // The exchange stores this time for the next key and gives the one before. Equal times
        // pass, but 1 followed by 0 fails, and so does a negative first time, as the count starts
        // from 0.
        check(time >= std::exchange(latest, time), "the keys of a track are out of order");
        // An unknown name gives -1. The upper bound shuts out the curves listed after OutInBounce,
        // among them BezierSpline and Custom, which need more than a name to work.
        const int easing = QMetaEnum::fromType<QEasingCurve::Type>().keyToValue(key[2].toString("Linear").toUtf8());
        check(easing >= 0 && easing <= QEasingCurve::OutInBounce, "an easing is unknown");
        // Wrapped in a QVariant because append() would take a bare list as three separate
        // elements. One key is then [time, value, easing], with the easing as its number.
        read.keys.append(QVariant(QVariantList{time, value(key[1], trackTypes.value(read.property)), easing}));
    }
    check(!read.keys.isEmpty(), "a track has no keys");
    return read;
}

} // namespace

std::optional<TemplatePart> TemplatePart::read(const QJsonObject &data, const TemplateAssets &assets, QString *problem)
{
    Reader reader(assets, data["flat"].toBool());
    TemplatePart root = reader.whole(data);
    *problem = reader.problem;
    // The tree is moved out only if no fault was noted; otherwise the caller has the first one in
    // problem.
    return problem->isEmpty() ? std::optional(std::move(root)) : std::nullopt;
}

std::optional<QVariantMap> TemplatePart::readMaterial(const QJsonObject &data, const TemplateAssets &assets)
{
    // A material by itself is read by the rules of a solid part. The caller learns that it is
    // faulty, but not why.
    Reader reader(assets, false);
    const QVariantMap values = reader.material(data);
    return reader.problem.isEmpty() ? std::optional(values) : std::nullopt;
}
