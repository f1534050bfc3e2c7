/*
 * Builds a castle from one that isn't null, copying its point list.
 */
#include "net/castle.h"

DEFINE_RECORD(Castle)

Castle::Castle(const Shared<Castle>& copy)
    : id(copy->id), pointObject(copy->pointObject.copy()), usage(copy->usage), questInfo(copy->questInfo) {}
