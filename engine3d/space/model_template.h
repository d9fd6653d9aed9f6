#pragma once

#include <QImage>
#include <QJsonObject>

#include <functional>

// A model as plain data, the form in which downloads may hold one: nothing in it is run, and it can name no file.
//
//   { "name": "Hat", "position": [0, 0.02, 0], "rotation": [-10, 0, 0], "scale": 1.2,
//     "outline": [0.08, 0, 0.04, 0.01, 0.04, 0.04, 0, 0.04], "arc": 360,
//     "material": { "_Color": "#f0d08a", "_MainTex": "straw", "tiles": [8, 1], "roughness": 0.9, "metalness": 0 },
//     "children": [ { "shape": "Sphere", "scale": [0.02, 0.01, 0.02] } ] }
//
// Every key may be left out. Lengths are metres in the app's axes. A node has an "outline" (see LatheGeometry), or a
// "shape" a metre across ("Sphere", "Cube", "Cylinder", "Cone", "Rectangle"), or is only a place for its children.
namespace ModelTemplate {

// The picture that a material names.
using Pictures = std::function<QImage(const QString &name)>;

// Without a parent the model belongs to the scene, and isn't drawn until it is put under a node.
QObject *instantiate(const QJsonObject &model, const Pictures &pictures, QObject *parent = nullptr);
// Such a "material" as the values for Material3D::apply.
QVariantMap material(const QJsonObject &material, const Pictures &pictures);

} // namespace ModelTemplate
