#pragma once

#include "core/json/json_record.h"

// What a picture book looks like on the phone. All of it comes in packages of the directory "books".

struct BookRobotBehaviour {
    QString robotAppId, robotBehaviourId;
    JSON_RECORD(robotAppId, robotBehaviourId)
};

struct Book {
    QString bookId;
    // Its master lies in the package of this name with "/master" added.
    QString bookAssetBundleName;
    // Those that read it. The app starts the first.
    QList<BookRobotBehaviour> robotBehaviours;
    JSON_RECORD(bookId, bookAssetBundleName, robotBehaviours)
};

struct BookList {
    QList<Book> datas;
    JSON_RECORD(datas)
};

// For each step that the robot reports while it reads, what the phone shows.
struct BookMaster {
    struct Cover {
        QString assetBundleName, assetName;
        JSON_RECORD(assetBundleName, assetName)
    };
    struct Position {
        std::optional<bool> top, bottom, left, right;
        JSON_RECORD(top, bottom, left, right)

        // Of nine, row by row from the top left.
        int anchor() const { return 3 * between(top, bottom) + between(left, right); }
        static int between(std::optional<bool> first, std::optional<bool> last)
        {
            return 1 - first.value_or(false) + last.value_or(false);
        }
    };
    struct Offset {
        double x = 0, y = 0, z = 0;
        JSON_RECORD(x, y, z)
    };
    struct DisplayParam {
        // With one, the object lives on while the next steps name it.
        QString id;
        QString assetBundleName, assetName, animName;
        std::optional<bool> perspective;
        std::optional<Position> position;
        std::optional<double> scale;
        std::optional<Offset> offset;
        JSON_RECORD(id, assetBundleName, assetName, animName, perspective, position, scale, offset)
    };
    struct Command {
        static constexpr auto CMD_TYPE_OPEN = "Open";
        static constexpr auto CMD_TYPE_END = "End";
        static constexpr auto CMD_TYPE_DISPLAY = "Display";

        QString commandType;
        QList<DisplayParam> displayParams;
        JSON_RECORD(commandType, displayParams)
    };
    struct Content {
        QString option;
        QList<Command> commands;
        JSON_RECORD(option, commands)
    };

    std::optional<Cover> cover;
    QList<Content> contents;
    JSON_RECORD(cover, contents)

    std::optional<QList<Command>> GetCommands(const QString &option) const
    {
        const auto content = std::ranges::find(contents, option, &Content::option);
        return content == contents.end() ? std::nullopt : std::optional(content->commands);
    }
};
