#pragma once

#include "standin/host/cloud_route.h"

namespace standin {

// Each service is a table of routes in the file of its name.
Routes accountsRoutes();
Routes serverTokenRoutes();
Routes signInRoutes();
Routes deviceRoutes();
Routes shadowRoutes();
Routes capabilityRoutes();
Routes userRoutes();
Routes robotRoutes();
Routes initializationRoutes();
Routes contractRoutes();
Routes contentRoutes();
Routes appVersionRoutes();
Routes photoRoutes();
Routes videoRoutes();
Routes staticRoutes();
Routes communityRoutes();
Routes siteRoutes();
Routes shopRoutes(); // Includes the next two, which close with the shop.
Routes treasureHuntRoutes();
Routes foodEncyclopediaRoutes();
Routes dishRoutes();
Routes friendRoutes();
Routes patrolRoutes();
Routes pushRoutes();
Routes controlRoutes();

// A page of pages/ with its "{{names}}" filled in.
Response page(const QString &name, const QMap<QString, QString> &values = {});
// Hands a push message to every phone that has joined a topic whose name contains `topic`; answers how many.
int sendPush(Cloud &cloud, const QString &topic, const Object &data, bool opened);

} // namespace standin
