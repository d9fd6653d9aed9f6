#pragma once

#include "core/json/json.h"
#include "server/queue/api_request.h"

#include <QVariant>

// Declares a request class by its name, its answer, its parameters and its exchange:
//
//     API_REQUEST(quorAPIRequest_GetRobotProfilePhotos, ProfilePhoto, (QString cdid, int size, QString ppid),
//                 Get(QUOR_PHOTO_SERVER, "/robots/{cdid}/profile_photos/{ppid}", {cdid, ppid}).query("size", size));
//
// The answer is `void` where it is no record. A class with members of its own derives from DeclaredRequest and hands
// the same expression to its constructor.
#define API_REQUEST(Name, Answer, parameters, ...)                                                                     \
    struct Name : DeclaredRequest {                                                                                    \
        using ResponseBody = Answer;                                                                                   \
        explicit Name parameters : DeclaredRequest(__VA_ARGS__) {}                                                     \
    }

// False for an id that isn't one segment of an address: "..", "a/b", a control character.
bool isPlainId(const QString &id);

enum class HeaderKind { UserToken, UserTokenAndApiKey, JsonOnly, ApiKeyOnly, Accounts, ServerToServer, None };

// Method, address, headers and body of a request, and the one place where addresses are put together.
class RequestForm {
public:
    // Each {name} of the path takes the next id, percent-encoded but for a "/" inside it, which some ids have.
    // One that leads elsewhere, as with "..", leaves the request without an address.
    // The ids of {cdid}, {deviceId} and {cuid} also say whom the request concerns.
    RequestForm(quorAPIConst::QUOR_API_TYPE type, quorAPIConst::Server server, const QString &path,
                const QStringList &ids = {});
    // A whole address, taken as it is.
    RequestForm(quorAPIConst::QUOR_API_TYPE type, const QString &url);

    RequestForm &query(const char *name, const QString &value);
    RequestForm &query(const char *name, std::integral auto value) { return query(name, QVariant(value).toString()); }
    RequestForm &queryIf(bool condition, const char *name, const auto &value)
    {
        return condition ? query(name, value) : *this;
    }
    RequestForm &queryIfGiven(const char *name, const QString &value) { return queryIf(!value.isEmpty(), name, value); }

    // UserToken unless chosen here.
    RequestForm &headers(HeaderKind kind);
    RequestForm &withApiKey() { return headers(HeaderKind::UserTokenAndApiKey); }
    // Adds or replaces one; nothing for an empty value.
    RequestForm &header(const QString &name, const QString &value);

    // Absent members are left out.
    template <class T = Json::Object> RequestForm &json(const T &value)
    {
        return body(Util::ShrinkJson::ToJson(value));
    }
    RequestForm &jpeg(const QByteArray &image);
    RequestForm &body(std::optional<QByteArray> bytes);

    RequestForm &mayComeTwice();

    // Where the path doesn't say it, or says too much.
    RequestForm &cdid(const QString &id);
    RequestForm &cuid(const QString &id);

private:
    friend class DeclaredRequest;

    void appendId(QStringView name, const QString &id);

    quorAPIConst::QUOR_API_TYPE m_type;
    std::optional<quorAPIConst::Server> m_server;
    QString m_path;
    bool m_refused = false;
    bool m_mayComeTwice = false;
    HeaderKind m_headerKind = HeaderKind::UserToken;
    HeaderMap m_ownHeaders;
    std::optional<QByteArray> m_body;
    QString m_cdid, m_cuid;
};

// A request that is its form and nothing more.
class DeclaredRequest : public IquorAPIRequest {
public:
    explicit DeclaredRequest(const RequestForm &form) : m_form(form) {}

    quorAPIConst::QUOR_API_TYPE Type() const override { return m_form.m_type; }
    QString URL() const override;
    HeaderMap Header() const override;
    std::optional<QByteArray> Body() const override { return m_form.m_body; }
    QString Cdid() const override { return m_form.m_cdid; }
    QString Cuid() const override { return m_form.m_cuid; }
    bool mayComeTwice() const override { return m_form.m_mayComeTwice; }

protected:
    // The words in which derived classes declare themselves.
    using Server = quorAPIConst::Server;
    using enum quorAPIConst::Server;
    using enum HeaderKind;
    static RequestForm Get(Server server, const QString &path, const QStringList &ids = {});
    static RequestForm Post(Server server, const QString &path, const QStringList &ids = {});
    static RequestForm Put(Server server, const QString &path, const QStringList &ids = {});
    static RequestForm Patch(Server server, const QString &path, const QStringList &ids = {});
    static RequestForm Delete(Server server, const QString &path, const QStringList &ids = {});
    // Absent in a body when it is empty.
    static QString ifGiven(const QString &text) { return text.isEmpty() ? QString() : text; }

    RequestForm m_form;
};
