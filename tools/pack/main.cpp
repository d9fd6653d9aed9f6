#include "server/packages/package_builder.h"

#include <QDir>
#include <QGuiApplication>
#include <QTemporaryDir>
#include <QTextStream>

namespace {

QStringList writeAll(const quorAssetBundles::PackageArchive::Files &files, const QDir &target)
{
    QStringList problems;
    for (const auto &[name, content] : files.asKeyValueRange()) {
        QFile file(target.filePath(name));
        QDir().mkpath(QFileInfo(file).path());
        if (!file.open(QIODevice::WriteOnly) || file.write(content) != content.size() || !file.flush())
            problems.append(file.fileName() + ": " + file.errorString());
    }
    return problems;
}

} // namespace

int main(int argc, char *argv[])
{
    qputenv("QT_QPA_PLATFORM", "minimal"); // Drawing an SVG takes an application, but no display.
    const QTemporaryDir session;
    qputenv("XDG_RUNTIME_DIR", session.path().toLocal8Bit()); // A build machine has none, and Qt would say so.
    const QGuiApplication application(argc, argv);
    const QStringList arguments = application.arguments();
    QTextStream errors(stderr);
    if (arguments.size() != 3 || !QFileInfo(arguments[1]).isDir()) {
        errors << "Usage: mivo-pack SOURCE_FOLDER TARGET_FOLDER\n"
                  "Builds the packages and the master of one content directory.\n";
        return 2;
    }

    const auto built = quorAssetBundles::buildDirectory(arguments[1]);
    const QStringList problems = built.problems.isEmpty() ? writeAll(built.files, arguments[2]) : built.problems;
    for (const QString &problem : problems)
        errors << problem << '\n';
    return problems.isEmpty() ? 0 : 1;
}
