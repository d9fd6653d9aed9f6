/*
 * Finds files through two indexes from file name to path: one of files added at run time, one of
 * the resource pack beside the program. The pack is registered and indexed on the first search,
 * which therefore needs the application object to exist. Other lookups go through find(), and one
 * mutex guards both indexes.
 */
#include "engine/support/resources.h"

#include <QCoreApplication>
#include <QFileInfo>
#include <QJsonDocument>
#include <QMutex>
#include <QResource>

namespace Resources {
namespace {

using Index = QMultiHash<QString, QString>; // File name to path.

QMutex mutex;
Index added;

// The start waits for the index, and a QDirIterator would look every file up once more.
struct Folder : QResource {
    using QResource::QResource;

    void addFilesTo(Index &index) const
    {
        for (const QString &name : children()) {
            const QString path = fileName() + '/' + name;
            // A dot tells a file from a folder, so a folder with a dot in its name would not be
            // searched.
            if (name.contains('.'))
                index.insert(name, path);
            else
                Folder(path).addFilesTo(index);
        }
    }
};

const Index &builtIn()
{
    static const Index index = [] {
        const QString pack = QCoreApplication::applicationDirPath() + "/mivo.rcc";
        if (!QResource::registerResource(pack))
            qFatal("The app's data is missing: %s", qUtf8Printable(pack));
        Index files;
        Folder(":/Mivo").addFilesTo(files);
        return files;
    }();
    return index;
}

// Counts the segments that agree from the end backwards. For "se/tap.wav",
// ":/Mivo/Sound/se/tap.wav" scores 2 and ":/Mivo/Other/tap.wav" 1. On a tie the alphabetically
// first path wins, as the order within the hash is not fixed.
QString bestOf(const Index &index, const QString &wanted)
{
    const QStringList wantedSegments = wanted.split('/');
    QString best;
    qsizetype bestLikeness = 0;
    for (const QString &path : index.values(wantedSegments.last())) {
        const QStringList segments = path.split('/');
        const auto difference =
            std::mismatch(segments.rbegin(), segments.rend(), wantedSegments.rbegin(), wantedSegments.rend());
        const qsizetype likeness = difference.first - segments.rbegin();
        if (likeness > bestLikeness || (likeness == bestLikeness && path < best)) {
            best = path;
            bestLikeness = likeness;
        }
    }
    return best;
}

} // namespace

QString find(const QString &name, const QStringList &endings)
{
    QMutexLocker lock(&mutex);
    // Every ending is tried among the added files before the built-in ones, so an added jpg beats
    // a built-in svg. Within one index the order of the endings decides.
    for (const Index *index : {&std::as_const(added), &builtIn()}) {
        for (const QString &ending : endings) {
            if (QString path = bestOf(*index, name + '.' + ending); !path.isEmpty())
                return path;
        }
    }
    return {};
}

QUrl url(const QString &name, const QStringList &endings)
{
    const QString path = find(name, endings);
    // A built-in path such as ":/Mivo/a.svg" becomes "qrc:/Mivo/a.svg". If nothing was found, the
    // URL is empty.
    return path.startsWith(':') ? QUrl("qrc" + path) : QUrl::fromLocalFile(path);
}

QUrl picture(const QString &name)
{
    return url(name, pictureEndings);
}

QByteArray read(const QString &name, const QString &ending)
{
    QFile file(find(name, {ending}));
    if (file.fileName().isEmpty() || !file.open(QIODevice::ReadOnly)) {
        qWarning("There is no resource %s.%s", qUtf8Printable(name), qUtf8Printable(ending));
        return {};
    }
    return file.readAll();
}

QJsonObject readJson(const QString &name)
{
    // A missing file or broken JSON gives an empty object.
    return QJsonDocument::fromJson(read(name, "json")).object();
}

void add(const QString &path)
{
    QMutexLocker lock(&mutex);
    // Leaves one path per file name: adding another file of that name replaces the first, whatever
    // its folder.
    added.replace(QFileInfo(path).fileName(), path);
}

void forgetAdded()
{
    QMutexLocker lock(&mutex);
    added.clear();
}

} // namespace Resources
