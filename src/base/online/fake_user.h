#pragma once
#include "base/singleton.h"
#include "engine/type.h"

#include <string>

// Another player, as whom developers look at the server without changing anything there: a part of the build settings
// that only GameClient uses, and only in test builds.
class FakeUser : public Singleton<FakeUser> {
public:
    bool isFakeUser = false;
    int fakeAuthProvider = 0;
    std::string fakeAuthToken;  // must not be logged
    RECORD_FIELDS(isFakeUser, fakeAuthProvider, fakeAuthToken)
};
