#include "standin/host/graphql_service.h"

#include "standin/cloud.h"
#include "standin/host/graphql_document.h"
#include "standin/host/request_shape.h"

namespace standin {
namespace {

// The schema's enumerations and input records, as shapes.
const QMap<QString, QString> enumerations{
    {"Language", "JA|EN"},
    {"PersonRegistrationType", "AUTO|MANUAL"},
    {"RobotFriendsFilterType", "DISPLAY_ONLY|HIDDEN_ONLY|NEAR_ONLY"},
    {"RobotFriendsOrder", "CREATED_AT_ASC|CREATED_AT_DESC|NAME_ASC|NAME_DESC|NAME_EN_ASC|NAME_EN_DESC"},
};
const QMap<QString, QString> inputs{
    {"CandidateRobotFriendsCriteriaInput", "birthMonth?:int gender?:MALE|FEMALE|NEUTRAL name? language?:JA|EN region?"},
    {"MapEditInput", "id operation:DELETE|ROTATE parameter?"},
    {"MissionInput", "type schemaVersion occurrenceUTC durationMinutes:int option?:object tasks?:list active?:bool "
                     "startableAfter?:number"},
    {"PersonInput", "name? pronunciation? dateOfBirth? registrationType?:AUTO|MANUAL owner?:bool photoETag?"},
    {"ProfileInput", "homeArea? ownerNickname?"},
    {"SemanticRequestInput", "mapID x:number y:number type category userDefined?:object"},
    {"UserItemsTogetherInput", "cdids:list"},
    {"UseUserItemParam", "cdid dishNum:int together?:object transactionId timestamp:number forceLifelog?:int "
                         "itemOpt?:object feedOpt?"},
};

// What a list of variables asks of a document and of the values sent with it.
struct Signature {
    explicit Signature(QString variables)
    {
        for (const QString &variable : variables.remove(' ').split(',', Qt::SkipEmptyParts)) {
            const QString name = variable.section(':', 0, 0);
            QString type = variable.section(':', 1);
            declarations.append('$' + variable);
            arguments.append(name + ":$" + name);
            shape += name + (type.endsWith('!') ? ":" : "?:");
            shape += jsonType(type.remove('!')) + ' ';
            if (inputs.contains(type))
                records.insert(name, inputs[type]);
        }
    }

    static QString jsonType(const QString &type)
    {
        if (type.startsWith('['))
            return "list";
        if (inputs.contains(type))
            return "object";
        const QMap<QString, QString> scalars{{"Int", "int"}, {"Boolean", "bool"}, {"AWSTimestamp", "number"}};
        return scalars.value(type, enumerations.value(type, "text"));
    }

    QStringList declarations;
    QStringList arguments;
    QString shape;
    QMap<QString, QString> records; // Of the input variables, by name.
};

std::optional<QString> difference(const GraphQlDocument &document, const QJsonValue &values, const Operation &operation)
{
    const Signature wanted(operation.variables);
    if (document.variables != wanted.declarations.join(','))
        return "the document does not declare (" + wanted.declarations.join(", ") + ')';
    if (document.root.arguments != wanted.arguments.join(','))
        return "the root field is not called with (" + wanted.arguments.join(", ") + ')';
    if (document.root.selection.empty())
        return "the root field selects nothing";
    if (const auto wrong = standin::difference(values, wanted.shape))
        return "\"variables\" " + *wrong;
    for (const auto &[name, shape] : wanted.records.asKeyValueRange()) {
        if (const auto wrong = values[name].isObject() ? standin::difference(values[name], shape) : std::nullopt)
            return '"' + name + "\" " + *wrong;
    }
    return std::nullopt;
}

Response errors(const QString &type, const QString &message, int status = 200)
{
    const Object error{{"errorType", type}, {"message", message}};
    return {Object{{"data", QJsonValue::Null}, {"errors", List{error}}}, status};
}

QString topicOf(const QString &rootField, const QString &cdid)
{
    return rootField + '/' + cdid;
}

Response subscribe(const Call &call, const QString &rootField)
{
    if (!call.cloud.broker().start())
        return Response::failure(500, "NO_BROKER", "The mosquitto broker could not be started.");
    const QString topic = topicOf(rootField, call.id("cdid"));
    const Object connection{
        {"url", call.cloud.broker().url()}, {"topics", List{topic}}, {"client", call.cloud.newId("client")}};
    const Object subscription{{"mqttConnections", List{connection}},
                              {"newSubscriptions", Object{{rootField, Object{{"topic", topic}}}}}};
    return Object{{"extensions", Object{{"subscription", subscription}}},
                  {"data", Object{{rootField, QJsonValue::Null}}}};
}

Response execute(const QList<Operation> &operations, Call call)
{
    const auto document = GraphQlDocument::parse(call["query"].toString());
    if (!document)
        return Response::refusal("the document is not one operation with one root field");
    const QString rootField = document->kind + ' ' + document->root.name;
    const auto operation = std::ranges::find(operations, rootField, &Operation::rootField);
    if (operation == operations.end())
        return Response::refusal("the service has no " + rootField);
    call.json = call["variables"];
    if (const auto wrong = difference(*document, call.json, *operation))
        return Response::refusal(*wrong);

    if (call["cdid"] == "" || call["cuid"] == "")
        return errors("BadRequest", "An id is empty.", 400);
    call.ids.insert("cdid", call["cdid"].toString());
    const bool isOthersRobot = call["cdid"].isString() && !operation->anyRobot && !call.robot()["owned"].flag();
    if (isOthersRobot || (call["cuid"].isString() && call["cuid"] != Cloud::ownerId))
        return errors("Unauthorized", "The robot or the user is somebody else's.");

    if (const auto error = operation->objection ? operation->objection(call) : std::nullopt)
        return Object{{"data", Object{{document->root.name, QJsonValue::Null}}}, {"errors", List{*error}}};
    if (!operation->resolve)
        return subscribe(call, document->root.name);
    return Object{{"data", Object{{document->root.name, document->root.select(operation->resolve(call))}}}};
}

} // namespace

Routes graphQl(QList<Operation> operations)
{
    const auto handler = [operations = std::move(operations)](const Call &call) { return execute(operations, call); };
    return {{.call = "POST ", .handler = handler, .body = "query variables:object"}};
}

void publish(Cloud &cloud, const QString &rootField, const QString &cdid, const Object &record)
{
    cloud.broker().publish(topicOf(rootField, cdid), toText(Object{{"data", Object{{rootField, record}}}}).toUtf8());
}

} // namespace standin
