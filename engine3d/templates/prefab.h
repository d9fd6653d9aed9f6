#pragma once

#include "engine/scene/world.h"

struct TemplateAssets;
struct TemplatePart;

// A template that can be kept, asked and made many times: a QML file of the app, or a package's data (see README.md).
// Sounds, meshes and flat pictures of a package last only while that is loaded.
class Prefab {
public:
    Prefab() = default;
    // Both give none for what is missing or damaged.
    static Prefab builtIn(const QString &name);
    static Prefab read(const QString &name, const QJsonObject &data, const TemplateAssets &assets);

    explicit operator bool() const { return !m_name.isEmpty(); }
    bool operator==(const Prefab &) const = default;
    // Without its folders.
    QString name() const { return m_name.section('/', -1); }
    // Of a package, and made of items for the screen.
    bool isFlat() const;

    // Without a parent the copy belongs to the scene; a 3D one isn't drawn until it is put under a node.
    QObject *instantiate(QObject *parent = nullptr) const;
    template <class T> T *instantiate(QObject *parent = nullptr) const
    {
        return SceneTree::first<T>(instantiate(parent), SceneTree::Inactive::Included);
    }

    // Puts a question to its first T, on a copy that never wakes:  food.ask<FeedModel>(&FeedModel::GetModelObjectNum)
    template <class T, class Question> auto ask(Question question) const
    {
        const auto sample = makeSample();
        T *asked = SceneTree::first<T>(sample.get(), SceneTree::Inactive::Included);
        return asked ? std::optional(std::invoke(question, *asked)) : std::nullopt;
    }
    template <class T> bool has() const
    {
        return ask<T>([](T &) { return true; }).has_value();
    }

private:
    std::unique_ptr<QObject> makeSample() const;

    QString m_name;
    std::shared_ptr<const TemplatePart> m_root;
};
