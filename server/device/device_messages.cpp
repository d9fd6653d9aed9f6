/*
 * Builds the parts of the device messages that need more than a macro line: the attributes of a
 * face, and the status text of a user setup.
 */
#include "server/device/device_messages.h"

Json::Object quorAPIRequest_DevicesMessageBase::face(const QString &name, const QString &pronunciation,
                                                     const QString &birthday)
{
    Json::Object attributes{{"name", name}, {"pronunciation", pronunciation}};
    // Without a birthday the key is left out altogether, not sent empty.
    if (!birthday.isEmpty())
        attributes.set("dateOfBirth", birthday);
    return attributes;
}

quorAPIRequest_DevicesMessageUserSetup::quorAPIRequest_DevicesMessageUserSetup(const QString &cdid, BT step)
    : quorAPIRequest_DevicesMessageBase(cdid, "/zr/system/setting/usersetup",
                                        {{"status", QStringList{"start", "cancel", "complete"}.value(step)}})
{
    m_form.mayComeTwice();
}
