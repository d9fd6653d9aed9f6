#pragma once

#include "core/json/json_record.h"

// The robot's inner state, as it reports it in get_robots_brain_Data_response::brain.memory.
struct blain_memory {
    static constexpr auto BRAIN_OBJ_PERSON = "person";
    static constexpr auto BRAIN_OBJ_FACE = "face";
    static constexpr auto BRAIN_OBJ_TORSO = "torso";
    static constexpr auto BRAIN_OBJ_PINKBALL = "pinkball";
    static constexpr auto BRAIN_OBJ_TROKEL = "trokel"; // Its bone.
    static constexpr auto BRAIN_OBJ_DICE = "dice";
    static constexpr auto BRAIN_OBJ_MIVO = "mivo";
    static constexpr auto BRAIN_OBJ_CAT = "cat";
    static constexpr auto BRAIN_OBJ_DOG = "dog";
    static constexpr auto BRAIN_OBJ_CHAIR = "chair";
    static constexpr auto BRAIN_OBJ_SOFA = "sofa";
    static constexpr auto BRAIN_OBJ_TVMONITOR = "tvmonitor";
    static constexpr auto BRAIN_STATUS_NO_SLEEPY = "no_sleepy";
    static constexpr auto BRAIN_STATUS_BORING = "boring";
    static constexpr auto BRAIN_STATUS_SLEEPY = "sleepy";
    static constexpr auto BRAIN_STATUS_VERY_SLEEPY = "very_sleepy";

    struct Behavior {
        struct Execution {
            static constexpr auto ACT_READING = "reading"; // A picture book.
            QString action = "", option = "";
            JSON_RECORD(action, option)
        };

        QString app_id = "", behavior_id = "";
        Execution execution;
        JSON_RECORD(app_id, behavior_id, execution)
    };
    struct Characteristics {
        double conscientiousness = 0, extroversion = 0, neuroticism = 0, openness = 0, sports_minded = 0;
        JSON_RECORD(conscientiousness, extroversion, neuroticism, openness, sports_minded)
    };
    struct Emotion {
        double anticipation_surprise = 0, fear_anger = 0, joy_sadness = 0, trust_disgust = 0;
        JSON_RECORD(anticipation_surprise, fear_anger, joy_sadness, trust_disgust)
    };
    struct People {
        QString direction = "", distance = "", favor = "", relation = "";
        qint64 face_id = 0, person_id = 0, rank = 0;
        bool visible = false, watches = false;
        JSON_RECORD(direction, distance, face_id, favor, person_id, rank, relation, visible, watches)
    };
    struct Object {
        QString direction = "", distance = "", favor = "", height = "", name = "", status = "";
        qint64 rank = 0, track_id = 0;
        bool visible = false;
        JSON_RECORD(direction, distance, favor, height, name, status, rank, track_id, visible)
    };

    // What its camera finds.
    struct Vision {
        struct Position3D {
            double azimuth = 0, elevation = 0, distance = 0;
            JSON_RECORD(azimuth, elevation, distance)
        };
        struct Area {
            double x = 0, y = 0, width = 0, height = 0;
            JSON_RECORD(x, y, width, height)
        };
        struct Image {
            double width = 0, height = 0, seq = 0;
            qint64 timestamp = 0;
            Area roi;
            JSON_RECORD(width, height, seq, timestamp, roi)
        };
        struct Time {
            qint64 exectime = 0, timestamp = 0;
            JSON_RECORD(exectime, timestamp)
        };

        struct Face : Area {
            qint64 id = 0, tracking_id = 0, id_score = 0;
            double score = 0, smile = 0, baby = 0, adult = 0, elder = 0, pitch = 0, yaw = 0, roll = 0;
            Position3D position_3d;
            JSON_DERIVED_RECORD(Area, id, tracking_id, id_score, score, smile, baby, adult, elder, pitch, yaw, roll,
                                position_3d)
        };
        struct Object {
            qint64 label = 0;
            QString name = "";
            double score = 0;
            Area area;
            Position3D position_3d;
            JSON_RECORD(label, name, score, area, position_3d)
        };
        struct ChargingStation : Area {
            double cx = 0, cy = 0, score = 0, theta = 0;
            QString color = "";
            Position3D position_3d;
            JSON_DERIVED_RECORD(Area, cx, cy, score, theta, color, position_3d)
        };
        struct Color : Area {
            double theta = 0;
            QString shape = "", color = "";
            Position3D position_3d;
            JSON_DERIVED_RECORD(Area, theta, shape, color, position_3d)
        };
        struct Hand {
            Area area;
            Position3D position_3d;
            JSON_RECORD(area, position_3d)
        };

        struct Sighting {
            Image image;
            Time time;
            JSON_RECORD(image, time)
        };
        struct Faces : Sighting {
            std::optional<QList<Face>> faces;
            JSON_DERIVED_RECORD(Sighting, faces)
        };
        struct Objects : Sighting {
            std::optional<QList<Object>> objects;
            JSON_DERIVED_RECORD(Sighting, objects)
        };
        struct ChargingStations : Sighting {
            std::optional<QList<ChargingStation>> charging_station;
            JSON_DERIVED_RECORD(Sighting, charging_station)
        };
        struct Colors : Sighting {
            std::optional<QList<Color>> colors;
            JSON_DERIVED_RECORD(Sighting, colors)
        };
        struct Hands : Sighting {
            std::optional<QList<Hand>> hands;
            JSON_DERIVED_RECORD(Sighting, hands)
        };

        Faces faces;
        Objects objects;
        ChargingStations charging_station;
        Colors colors;
        Hands hands;
        JSON_RECORD(faces, objects, charging_station, colors, hands)
    };

    QString schema = "";
    Behavior behavior;
    Characteristics characteristics;
    std::optional<Emotion> emotion; // Four zeros would be a mood too.
    std::optional<QList<People>> people;
    std::optional<QList<Object>> objects;
    Vision vision;
    QString energy = "", status = "", time = "";
    JSON_RECORD(schema, behavior, characteristics, emotion, people, objects, vision, energy, status, time)
};
