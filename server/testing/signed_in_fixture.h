#pragma once

#include "server/queue/api_param.h"
#include "standin/testing/cloud_fixture.h"

// A test whose requests carry the tokens of the stand-in's owner from the start.
class SignedInTest : public CloudTest {
public:
    SignedInTest()
    {
        const QJsonObject tokens = cloud.tokens().credentials(Cloud::ownerId);
        shared<quorAPIParam>() = {.tokenType = tokens["token_type"].toString(),
                                  .idToken = Secret(tokens["id_token"].toString()),
                                  .refreshToken = Secret(tokens["refresh_token"].toString()),
                                  .cuid = Cloud::ownerId};
    }
};
