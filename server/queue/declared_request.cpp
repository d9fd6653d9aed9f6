/*
 * Assembles requests from a path pattern, ids and chained settings. The makers at the end create a
 * RequestForm, which puts the encoded ids into the path; its setters return the form itself so
 * that calls can be chained. DeclaredRequest turns the form into an address and headers when
 * asked. A form that was refused while it was built yields an empty address.
 */
#include "server/queue/declared_request.h"

#include <QUrl>

#include <algorithm>

namespace {

HeaderMap headersOf(HeaderKind kind)
{
    using namespace quorAPIUtility;
    // Tokens and keys are fetched at each call instead of being stored in the form, so headers
    // asked for later carry the current ones.
    switch (kind) {
    case HeaderKind::UserToken: return CreateHeader(true, false, IquorAPIRequest::GetUserToken());
    case HeaderKind::UserTokenAndApiKey: return CreateHeader(true, true, IquorAPIRequest::GetUserToken());
    case HeaderKind::JsonOnly: return CreateHeader(false, false, {});
    case HeaderKind::ApiKeyOnly: return CreateHeader(false, true, {});
    case HeaderKind::Accounts: return CreateHeaderForAccountsYUX();
    case HeaderKind::ServerToServer: return CreateHeaderForS2SToken();
    case HeaderKind::None: break;
    }
    return {};
}

} // namespace

bool isPlainId(const QString &id)
{
    // A slash would begin a new path segment, and "." and ".." are steps within a path, so an id
    // with one of these could address something else.
    const auto leadsElsewhere = [](QChar c) { return c == '/' || c.category() == QChar::Other_Control; };
    return id != "." && id != ".." && std::none_of(id.begin(), id.end(), leadsElsewhere);
}

RequestForm::RequestForm(quorAPIConst::QUOR_API_TYPE type, quorAPIConst::Server server, const QString &path,
                         const QStringList &ids)
    : m_type(type), m_server(server)
{
    // Checked before the loop, which relies on finding a pair of braces for each id.
    if (path.count('{') != ids.size() || path.count('}') != ids.size()) {
        qWarning() << "The path" << path << "doesn't take" << ids.size() << "ids";
        m_refused = true;
        return;
    }
    // Copies the text before each brace, then the id. For "/robots/{cdid}/maps/{id}" with "a b"
    // and "7", the first braces are at 8 and 13, the name is the 4 characters between, and the
    // result is "/robots/a%20b/maps/7".
    QStringView rest = path;
    for (const QString &id : ids) {
        const qsizetype open = rest.indexOf('{'), close = rest.indexOf('}');
        m_path += rest.left(open);
        appendId(rest.mid(open + 1, close - open - 1), id);
        rest = rest.mid(close + 1);
    }
    m_path += rest;
}

// Takes a complete address as it stands: no server is put before it, and nothing in it is encoded.
RequestForm::RequestForm(quorAPIConst::QUOR_API_TYPE type, const QString &url) : m_type(type), m_path(url) {}

void RequestForm::appendId(QStringView name, const QString &id)
{
    // An id may consist of several segments, each checked alone: "a/b" passes and keeps its slash,
    // "a/../b" is refused. One bad id refuses the whole form, whatever follows.
    const QStringList segments = id.split('/');
    m_refused |= !std::all_of(segments.begin(), segments.end(), isPlainId);
    m_path += QUrl::toPercentEncoding(id, "/");
    // The name in the braces decides whether the id is also remembered, here without encoding.
    if (name == u"cdid" || name == u"deviceId")
        m_cdid = id;
    else if (name == u"cuid")
        m_cuid = id;
}

RequestForm &RequestForm::query(const char *name, const QString &value)
{
    // The first parameter follows a question mark, later ones an ampersand: "/list" becomes
    // "/list?type=1001,2001" and then "/list?type=1001,2001&page=2". Only the value is encoded.
    m_path += m_path.contains('?') ? '&' : '?';
    m_path += QString(name) + '=' + QUrl::toPercentEncoding(value, ","); // The shop's lists: type=1001,2001
    return *this;
}

RequestForm &RequestForm::headers(HeaderKind kind)
{
    m_headerKind = kind;
    return *this;
}

RequestForm &RequestForm::header(const QString &name, const QString &value)
{
    // An empty value adds no header, so one from the header kind stays in force.
    if (!value.isEmpty())
        m_ownHeaders[name] = value;
    return *this;
}

RequestForm &RequestForm::jpeg(const QByteArray &image)
{
    // Spelled in lower case like the JSON headers, so that these replace them instead of standing
    // beside them.
    return header("content-type", "image/jpeg").header("accept", "image/jpeg").body(image);
}

RequestForm &RequestForm::body(std::optional<QByteArray> bytes)
{
    m_body = std::move(bytes);
    return *this;
}

RequestForm &RequestForm::mayComeTwice()
{
    m_mayComeTwice = true;
    return *this;
}

RequestForm &RequestForm::cdid(const QString &id)
{
    m_cdid = id;
    return *this;
}

RequestForm &RequestForm::cuid(const QString &id)
{
    m_cuid = id;
    return *this;
}

QString DeclaredRequest::URL() const
{
    // The refusal surfaces only here, as an empty address, since building the form reports no
    // error to its caller.
    if (m_form.m_refused)
        return {};
    return m_form.m_server ? quorAPIConst::addressOf(*m_form.m_server) + m_form.m_path : m_form.m_path;
}

HeaderMap DeclaredRequest::Header() const
{
    HeaderMap headers = headersOf(m_form.m_headerKind);
    // Inserted last, so a header of the form's own wins over one of the same name from its kind.
    headers.insert(m_form.m_ownHeaders);
    return headers;
}

// As in the makers below, the path needs one pair of braces for each id, in the order of the ids.
RequestForm DeclaredRequest::Get(Server server, const QString &path, const QStringList &ids)
{
    return {quorAPIConst::GET, server, path, ids};
}

RequestForm DeclaredRequest::Post(Server server, const QString &path, const QStringList &ids)
{
    return {quorAPIConst::POST, server, path, ids};
}

RequestForm DeclaredRequest::Put(Server server, const QString &path, const QStringList &ids)
{
    return {quorAPIConst::PUT, server, path, ids};
}

RequestForm DeclaredRequest::Patch(Server server, const QString &path, const QStringList &ids)
{
    return {quorAPIConst::PATCH, server, path, ids};
}

RequestForm DeclaredRequest::Delete(Server server, const QString &path, const QStringList &ids)
{
    return {quorAPIConst::DELETE, server, path, ids};
}
