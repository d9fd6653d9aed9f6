/*
 * Serves GraphQL operations from a table. A request is parsed, matched to an operation by its kind
 * and root field, held against the declared variables, checked for ids and ownership, and then
 * resolved or turned into a subscription. A subscriber gets a broker address and a topic, and
 * publish later sends records to that same topic.
 */
#include "cloud/host/graphql_service.h"

#include "cloud/cloud.h"
#include "cloud/host/graphql_document.h"
#include "cloud/host/request_shape.h"

namespace standin {
namespace {

// What a list of variables asks of a document and of the values sent with it.
struct Signature {
    // Turns "cdid: ID!, dishNum: Int" into the declarations $cdid:ID! and $dishNum:Int, the
    // arguments cdid:$cdid and dishNum:$dishNum, and the shape "cdid:text dishNum?:int ". It takes
    // a copy, because remove works in place.
    explicit Signature(QString variables)
    {
        for (const QString &variable : variables.remove(' ').split(',', Qt::SkipEmptyParts)) {
            const QString name = variable.section(':', 0, 0);
            QString type = variable.section(':', 1);
            declarations.append('$' + variable);
            arguments.append(name + ":$" + name);
            // The mark is read before the next line strips it from the type; the other way round,
            // each variable would look optional.
            shape += name + (type.endsWith('!') ? ":" : "?:");
            shape += jsonType(type.remove('!')) + ' ';
        }
    }

    // Expects a type without its '!'. The bracket is tested first, so a list of inputs is a list
    // and not an object. Types not named here, ID among them, count as text.
    static QString jsonType(const QString &type)
    {
        if (type.startsWith('['))
            return "list";
        if (type.endsWith("Input") || type.endsWith("Param"))
            return "object";
        return QMap<QString, QString>{{"Int", "int"}, {"Boolean", "bool"}, {"AWSTimestamp", "number"}}.value(type,
                                                                                                             "text");
    }

    QStringList declarations;
    QStringList arguments;
    QString shape;
};

std::optional<QString> difference(const GraphQlDocument &document, const QJsonValue &values, const Operation &operation)
{
    const Signature wanted(operation.variables);
    // Compared as one text without spaces, so the order of the variables matters too. The message
    // has spaces for reading only.
    if (document.variables != wanted.declarations.join(','))
        return "the document does not declare (" + wanted.declarations.join(", ") + ')';
    if (document.root.arguments != wanted.arguments.join(','))
        return "the root field is not called with (" + wanted.arguments.join(", ") + ')';
    if (document.root.selection.empty())
        return "the root field selects nothing";
    // Qualified, because the function of this name in the unnamed namespace hides the one in
    // standin.
    if (const auto wrong = standin::difference(values, wanted.shape))
        return "\"variables\" " + *wrong;
    return std::nullopt;
}

Response errors(const QString &type, const QString &message, int status = 200)
{
    const Object error{{"errorType", type}, {"message", message}};
    return {Object{{"data", QJsonValue::Null}, {"errors", List{error}}}, status};
}

// Used for subscribing and for publishing, so both ends agree, as on "updatedDishData/mivo-1".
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

// Takes its own copy of the call, since it replaces the body and adds an id.
Response execute(const QList<Operation> &operations, Call call)
{
    const auto document = GraphQlDocument::parse(call["query"].toString());
    if (!document)
        return Response::refusal("the document is not one operation with one root field");
    const QString rootField = document->kind + ' ' + document->root.name;
    const auto operation = std::ranges::find(operations, rootField, &Operation::rootField);
    if (operation == operations.end())
        return Response::refusal("the service has no " + rootField);
    // From here on the call is read by variable name. The query had to be parsed before this.
    call.json = call["variables"];
    if (const auto wrong = difference(*document, call.json, *operation))
        return Response::refusal(*wrong);

    // An id that was not sent is not equal to "" and passes; whether it may be missing was settled
    // by the shape.
    if (call["cdid"] == "" || call["cuid"] == "")
        return errors("BadRequest", "An id is empty.", 400);
    call.ids.insert("cdid", call["cdid"].toString());
    // The owner is looked up last, so an operation open to any robot, or one without a cdid, skips
    // it.
    const bool isOthersRobot = call["cdid"].isString() && !operation->anyRobot && !call.robot()["owned"].flag();
    if (isOthersRobot || (call["cuid"].isString() && call["cuid"] != Cloud::ownerId))
        return errors("Unauthorized", "The robot or the user is somebody else's.");

    if (const auto error = operation->objection ? operation->objection(call) : std::nullopt)
        return Object{{"data", Object{{document->root.name, QJsonValue::Null}}}, {"errors", List{*error}}};
    // An operation without a resolver is a subscription, such as updatedDishData in the dish
    // routes.
    if (!operation->resolve)
        return subscribe(call, document->root.name);
    return Object{{"data", Object{{document->root.name, document->root.select(operation->resolve(call))}}}};
}

} // namespace

Routes graphQl(QList<Operation> operations)
{
    // The handler outlives this function, so it owns the table of operations.
    const auto handler = [operations = std::move(operations)](const Call &call) { return execute(operations, call); };
    return {{.call = "POST ", .handler = handler, .body = "query variables:object"}};
}

// Takes the bare field name, without "subscription", as subscribe builds its topic from the bare
// name too.
void publish(Cloud &cloud, const QString &rootField, const QString &cdid, const Object &record)
{
    cloud.broker().publish(topicOf(rootField, cdid), toText(Object{{"data", Object{{rootField, record}}}}).toUtf8());
}

} // namespace standin
