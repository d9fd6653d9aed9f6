/*
 * Turns a folder tree of source files into packed packages and a master that describes them.
 * buildDirectory() sorts the files by package and passes them through addFile(), which converts,
 * checks and collects the contents. packDirectory() then packs each group and describes the packed
 * bytes in the master. A refused file ends up as a line of text and doesn't stop the run, so one
 * pass reports the problems of the whole tree.
 */
#include "server/packages/package_builder.h"

#include "core/json/json.h"

#include <QBuffer>
#include <QDirIterator>
#include <QImage>

namespace quorAssetBundles {
namespace {

// Answers what is wrong with the file, if anything.
QString addFile(const QFileInfo &source, QString name, PackageArchive::Files &package)
{
    QFile file(source.filePath());
    if (!file.open(QIODevice::ReadOnly))
        return file.errorString();
    QByteArray content = file.readAll();

    if (source.suffix() == "svg") {
        QBuffer png;
        if (!QImage::fromData(content, "svg").save(&png, "png"))
            return "can't be drawn";
        // Keeps the dot, so "icon.svg" becomes "icon.png"; the checks below see the new name.
        name = name.chopped(3) + "png";
        content = png.data();
    }
    if (QString error; source.suffix() == "json" && !Json::read(content, &error))
        return error;
    if (!PackageArchive::isFileName(name))
        return "a package holds only plainly named files of the kinds " + PackageArchive::endings.join(", ");
    // Two sources can meet in one name, such as "x/a.svg" and "x/a.png", or "x/a.png" and
    // "x/assets/a.png". Without this the later one would silently replace the earlier.
    if (package.contains(name))
        return "the package has a " + name + " already";
    package.insert(name, content);
    return {};
}

} // namespace

BuiltDirectory buildDirectory(const QString &sourceFolder)
{
    const QDir root(sourceFolder);
    QMap<QString, PackageArchive::Files> packages;
    QStringList problems;
    for (QDirIterator files(sourceFolder, QDir::Files, QDirIterator::Subdirectories); files.hasNext();) {
        const QFileInfo source = files.nextFileInfo();
        if (source.suffix() == "md")
            continue;
        const QString path = root.relativeFilePath(source.absoluteFilePath());
        const QString border = path.contains("/assets/") ? "/assets/" : "/";
        // "ui/home/assets/a.png" gives package "ui/home" and file "a.png", as does
        // "ui/home/a.png". A file directly in the root has no part before the border, so its
        // package is empty.
        const QString package = path.section(border, 0, -2);
        const QString problem = package.isEmpty() ? "lies in no package's folder"
                                                  : addFile(source, path.section(border, -1), packages[package]);
        if (!problem.isEmpty())
            problems.append(source.filePath() + ": " + problem);
    }
    return {packDirectory(packages), problems};
}

PackageArchive::Files packDirectory(const QMap<QString, PackageArchive::Files> &packages)
{
    PackageArchive::Files files;
    AssetBundleMaster master;
    for (const auto &[name, content] : packages.asKeyValueRange()) {
        files.insert(name, PackageArchive::pack(content));
        master.assetBundleInfoMap.insert(name, PackageArchive::describe(name, files[name]));
    }
    files.insert(AssetBundleMaster::fileName, master.Serialize());
    return files;
}

} // namespace quorAssetBundles
