#pragma once

#include <QAbstractItemModel>
#include <QPointer>
#include <QQmlComponent>
#include <QQuickItem>

// The tiles of a TileGrid. One that leaves the view shows the next that comes in, which Qt 6.4's GridView can't do.
class TilePool : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariant model MEMBER m_model WRITE setModel NOTIFY modelChanged)
    Q_PROPERTY(QQmlComponent *delegate MEMBER m_delegate NOTIFY layoutChanged)
    Q_PROPERTY(int columns MEMBER m_columns NOTIFY layoutChanged)
    Q_PROPERTY(QSizeF cell MEMBER m_cell NOTIFY layoutChanged)
    // The stretch that must have its tiles.
    Q_PROPERTY(qreal from MEMBER m_from NOTIFY layoutChanged)
    Q_PROPERTY(qreal to MEMBER m_to NOTIFY layoutChanged)
    Q_PROPERTY(int count MEMBER m_count NOTIFY countChanged)

public:
    explicit TilePool(QQuickItem *parent = nullptr);

    void setModel(const QVariant &model);

signals:
    void modelChanged();
    void layoutChanged();
    void countChanged();
    void restarted();

protected:
    void componentComplete() override;

private:
    void reload();
    void layOut();
    QQuickItem *takeTile(int index);
    QVariantMap fieldsOf(const QObject *tile, int index) const;
    void fill(QQuickItem *tile, int index) const;

    QVariant m_model;
    QPointer<QAbstractItemModel> m_rows;
    QVariantList m_list;
    QQmlComponent *m_delegate = nullptr;
    int m_columns = 1, m_count = 0;
    QSizeF m_cell;
    qreal m_from = 0, m_to = 0;
    QMap<int, QQuickItem *> m_shown;
    QList<QQuickItem *> m_spare;
};
