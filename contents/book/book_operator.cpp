/*
 * Shows the reading steps of a picture book. SetBookMaster has to come first; then each Operate
 * looks its option up in the master, opens the cover if needed, and replaces the pictures of the
 * step before. Pictures with an id that the new step names again are carried over, and the others
 * are destroyed. Packages load in coroutines, so a picture may be placed well after Operate has
 * returned.
 */
#include "contents/book/book_operator.h"

#include "engine/support/log.h"
#include "engine3d/space/renderer.h"
#include "server/packages/asset_bundle_loader.h"

using Operator = quor_1076_book_operator;
using Command = BookMaster::Command;

namespace {

// A master's numbers are anybody's; a picture a hundred metres away is out of sight all the same.
float tamed(double number)
{
    return float(std::clamp(number, -100.0, 100.0));
}

} // namespace

void Operator::SetBookMaster(const BookMaster &master, const quorAssetBundles::ReleaseScopeList &scopes)
{
    m_master = master;
    m_scopes = scopes;
    ClearObj();
    // Back to the closed cover, so that the new book's first known command opens it, whatever its
    // type.
    coverAnimator->play("default");
    m_isCoverOpen = false;
}

void Operator::setCover(const QImage &picture)
{
    Renderer::of(coverModel)->material().setTexture(Material3D::mainTexture, picture);
}

void Operator::ClearObj()
{
    showsEndButton = false;
    // The members are emptied before the loop runs; the pointers are QPointers and turn null if an
    // object has already gone.
    for (const CmdDisplayObj &shown : std::exchange(m_dictObj, {}))
        world().destroy(shown.obj);
    for (QObject *shown : std::exchange(m_listObj, {}))
        world().destroy(shown);
}

void Operator::Operate(const QString &option)
{
    // Taken out before ClearObj, which would otherwise destroy the pictures that this step may
    // carry over. Only those without an id go at once.
    QHash<QString, CmdDisplayObj> previous = std::exchange(m_dictObj, {});
    ClearObj();
    const auto commands = m_master.GetCommands(option);
    if (!commands)
        Log::debug("Unknown option: " + option);

    for (const Command &command : commands.value_or(QList<Command>())) {
        const QString &type = command.commandType;
        // Skipped before the cover is looked at, so an unknown command doesn't open it.
        if (type != Command::CMD_TYPE_OPEN && type != Command::CMD_TYPE_DISPLAY && type != Command::CMD_TYPE_END) {
            Log::debug("Unknown option: " + type);
            continue;
        }
        if (!m_isCoverOpen || type == Command::CMD_TYPE_OPEN)
            run(openCover());
        if (type == Command::CMD_TYPE_END)
            showsEndButton = true;
        if (type != Command::CMD_TYPE_DISPLAY)
            continue;
        // Moved over here and not in place(), which may run only after a package has loaded: by
        // then the loop at the end would have destroyed these pictures.
        for (const BookMaster::DisplayParam &param : command.displayParams) {
            if (previous.contains(param.id))
                m_dictObj.insert(param.id, previous.take(param.id));
        }
        run(display(command.displayParams));
    }
    for (const CmdDisplayObj &dropped : std::as_const(previous))
        world().destroy(dropped.obj);
}

Task<> Operator::openCover()
{
    coverAnimator->play("default");
    // Gives the default state a frame of its own before the opening is played.
    co_await nextFrame();
    coverAnimator->play("animOpen");
    m_isCoverOpen = true;
}

// A picture that comes late joins the step that is shown by then.
Task<> Operator::display(QList<BookMaster::DisplayParam> params)
{
    // The parameters were passed by value because this goes on after the step's commands are gone.
    // A picture that can't be loaded is left out and the rest still come.
    for (const BookMaster::DisplayParam &param : std::as_const(params)) {
        const auto package = co_await quorAssetBundles::AssetBundleLoader::Instance().ShareOrLoadAsset(
            ServerDirectory::books, param.assetBundleName, m_scopes);
        if (const auto picture = package ? package->LoadAsset<Prefab>(param.assetName) : std::nullopt)
            place(param, *picture);
    }
}

void Operator::place(const BookMaster::DisplayParam &param, const Prefab &picture)
{
    const QObject *anchors = param.perspective.value_or(false) ? perspectiveAnchors : flatAnchors;
    // Without a position the index is 3 * 1 + 1 = 4, the middle. Top and right give 3 * 0 + 2 = 2.
    // Contradicting sides cancel out, so the index stays within 0 to 8.
    QObject *anchor = SceneTree::children(anchors).at(param.position.value_or(BookMaster::Position()).anchor());

    QObject *shown = m_dictObj.value(param.id).obj;
    if (shown && SceneTree::parent(shown) == anchor) {
        // Back to where it was before any offset; otherwise the offsets of successive steps would
        // add up.
        Transform3D::of(shown)->setPosition(m_dictObj[param.id].posBase);
    } else {
        world().destroy(shown);
        shown = picture.instantiate(anchor);
        // Without an id nothing can name the picture again, so it goes in the list that the next
        // step clears. With one, the position is noted before the offset below is applied.
        if (param.id.isEmpty())
            m_listObj.append(shown);
        else
            m_dictObj.insert(param.id, {shown, Transform3D::of(shown)->position()});
    }

    Transform3D *place = Transform3D::of(shown);
    if (param.scale)
        place->setLocalScale(place->localScale() * tamed(*param.scale));
    if (const auto &by = param.offset)
        place->setPosition(place->position() + QVector3D(tamed(by->x), tamed(by->y), tamed(by->z)));
    if (Animator *animator = SceneTree::first<Animator>(shown); animator && animator->hasState(param.animName))
        animator->play(param.animName);
}

#include "moc_book_operator.cpp"
