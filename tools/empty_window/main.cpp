// What the start of the app is compared with: Qt Quick alone, up to its first frame.

#include <QGuiApplication>
#include <QQuickWindow>

int main(int argc, char **argv)
{
    qputenv("QSG_RENDER_LOOP", "basic");
    const QGuiApplication app(argc, argv);
    QQuickWindow window;
    window.resize(405, 720);
    QObject::connect(&window, &QQuickWindow::frameSwapped, [] { std::_Exit(EXIT_SUCCESS); });
    window.show();
    return app.exec();
}
