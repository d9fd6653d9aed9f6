#pragma once

#include "engine3d/templates/template_component.h"

#include <QImage>
#include <QJsonObject>
#include <QVector3D>

// What a template may take from its package. Each gives nothing for a name that isn't there.
struct TemplateAssets {
    std::function<QImage(const QString &name)> picture;
    std::function<QUrl(const QString &name, const QStringList &endings)> file;
    QString language = "en";
};

// One object of a template that has passed its checks, with all that it names fetched.
struct TemplatePart {
    struct Attachment {
        const TemplateComponentKind *kind = nullptr;
        QVariantMap values;
        QMap<QString, QStringList> references;
    };
    struct Track {
        QString part;
        QString property;
        QVariantList keys;
    };
    struct Clip {
        QString name;
        double length = 0;
        bool loop = false;
        QList<Track> tracks;
    };

    // Nothing when the data is damaged; `problem` then says how.
    static std::optional<TemplatePart> read(const QJsonObject &data, const TemplateAssets &assets, QString *problem);
    // A "material" by itself, as the values for Material3D::apply.
    static std::optional<QVariantMap> readMaterial(const QJsonObject &data, const TemplateAssets &assets);

    QString name;
    QString tag;
    bool isFlat = false;
    bool active = true;
    bool shown = true;
    QVector3D position;
    QVector3D rotation;
    QVector3D scale;
    // The QML file that draws it, and that file's properties.
    QString look;
    QVariantMap fields;
    QVariantMap material;
    QImage particle;
    QList<Attachment> components;
    QList<Clip> clips;
    QString startClip;
    std::vector<TemplatePart> children;
};
