/*
 * Shows a model as a grid of tiles, of which only those between m_from and m_to exist on screen. A
 * change of the model ends in reload(), which refills the shown tiles and then calls layOut(),
 * while a change of a layout property goes straight to layOut(). That moves tiles that left the
 * stretch from m_shown to m_spare, where takeTile() looks before it creates a new one.
 */
#include "ui/lists/tile_pool.h"

#include "engine/scene/world.h"

#include <QJSValue>

TilePool::TilePool(QQuickItem *parent) : QQuickItem(parent)
{
    connect(this, &TilePool::layoutChanged, this, &TilePool::layOut);
}

void TilePool::setModel(const QVariant &model)
{
    if (m_rows)
        m_rows->disconnect(this);
    // A value set from JavaScript can arrive wrapped in a QJSValue, which has to be unwrapped
    // before the conversions below can find a model object or a list in it.
    m_model = model.typeId() == qMetaTypeId<QJSValue>() ? model.value<QJSValue>().toVariant() : model;
    m_rows = qobject_cast<QAbstractItemModel *>(m_model.value<QObject *>());
    m_list = m_model.value<QVariantList>();
    if (m_rows) {
        connect(m_rows, &QAbstractItemModel::modelReset, this, &TilePool::reload);
        connect(m_rows, &QAbstractItemModel::modelReset, this, &TilePool::restarted);
        connect(m_rows, &QAbstractItemModel::rowsInserted, this, &TilePool::reload);
        connect(m_rows, &QAbstractItemModel::rowsRemoved, this, &TilePool::reload);
        connect(m_rows, &QAbstractItemModel::dataChanged, this, [this](QModelIndex first, QModelIndex last) {
            for (int index = first.row(); index <= last.row(); ++index) {
                if (QQuickItem *tile = m_shown.value(index))
                    fill(tile, index);
            }
        });
    }
    reload();
    emit modelChanged();
}

void TilePool::componentComplete()
{
    QQuickItem::componentComplete();
    layOut();
}

void TilePool::reload()
{
    // Without an item model or a filled list, the model itself is read as a number: 5 gives five
    // tiles, and an empty list gives none.
    const int count = m_rows ? m_rows->rowCount() : m_list.isEmpty() ? m_model.toInt() : int(m_list.size());
    for (const auto [index, tile] : m_shown.asKeyValueRange()) {
        if (index < count)
            fill(tile, index);
    }
    if (std::exchange(m_count, count) != count)
        emit countChanged();
    layOut();
}

void TilePool::layOut()
{
    if (!isComponentComplete() || !m_delegate || m_columns < 1 || m_cell.isEmpty())
        return;
    // With cells 100 high, 3 columns, m_from 250 and m_to 420, this gives first = 2 * 3 = 6 and
    // end = 5 * 3 = 15, so rows 2 to 4, cut off at m_count.
    const int first = std::max(0, qFloor(m_from / m_cell.height())) * m_columns;
    const int end = std::min(m_count, qCeil(m_to / m_cell.height()) * m_columns);

    const qsizetype resting = m_spare.size();
    // Tiles leave before new ones are taken, so that one scrolled out can serve again in the same
    // pass. It gives up its focus, which would otherwise move with it to another entry.
    m_shown.removeIf([&](const auto shown) {
        const bool leaves = shown.key() < first || shown.key() >= end;
        if (leaves) {
            shown.value()->setFocus(false);
            m_spare.append(shown.value());
        }
        return leaves;
    });

    QQuickItem *previous = nullptr;
    for (int index = first; index < end; ++index) {
        QQuickItem *tile = m_shown.value(index);
        if (!tile)
            tile = takeTile(index);
        if (!tile)
            return;
        m_shown[index] = tile;
        tile->setPosition({index % m_columns * m_cell.width(), index / m_columns * m_cell.height()});
        tile->setSize(m_cell);
        if (previous) // The Tab key and the screen reader go by this order.
            tile->stackAfter(previous);
        previous = tile;
    }
    // takeTile() takes from the end of m_spare, so what lies from `resting` on was put there in
    // this pass and found no new use.
    for (qsizetype i = resting; i < m_spare.size(); ++i)
        SceneObject::setActive(m_spare[i], false);
}

QQuickItem *TilePool::takeTile(int index)
{
    if (!m_spare.isEmpty()) {
        QQuickItem *tile = m_spare.takeLast();
        fill(tile, index);
        SceneObject::setActive(tile, true);
        return tile;
    }
    auto *tile = qobject_cast<QQuickItem *>(m_delegate->beginCreate(m_delegate->creationContext()));
    if (!tile)
        return nullptr;
    tile->setParent(this);
    tile->setParentItem(this);
    tile->setSize(m_cell);
    // The properties are set between beginCreate() and completeCreate(), so that the delegate's
    // required ones have their values before creation ends.
    m_delegate->setInitialProperties(tile, fieldsOf(tile, index));
    m_delegate->completeCreate();
    return tile;
}

// Those that the delegate asks for.
QVariantMap TilePool::fieldsOf(const QObject *tile, int index) const
{
    // For a model that is a number m_list is empty, so modelData falls back to the index.
    QVariantMap fields{{"index", index}};
    if (m_rows)
        fields["entry"] = m_rows->index(index, 0).data(Qt::UserRole);
    else
        fields["modelData"] = m_list.value(index, index);
    fields.removeIf([&](const auto field) { return tile->metaObject()->indexOfProperty(qPrintable(field.key())) < 0; });
    return fields;
}

void TilePool::fill(QQuickItem *tile, int index) const
{
    const QVariantMap fields = fieldsOf(tile, index);
    for (const auto [name, value] : fields.asKeyValueRange())
        tile->setProperty(qPrintable(name), value);
}

#include "moc_tile_pool.cpp"
