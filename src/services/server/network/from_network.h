#pragma once
#include "base/online/wire/request.h"

// Completes a request that came over the network. Before, its path still has the parameters of the URL, its body may be
// a form, and its network is the client's address.
Request FromNetwork(Request request);
