#include "outside_links.h"

#include "base/lock_scene.h"

#include <SDL.h>

std::string OutsideLinks::Store() { return s_store.empty() ? LockScene::Instance().StoreLink : s_store; }
bool OutsideLinks::OpenMoreGamesLink() { return Open(LockScene::Instance().MoreGamesLink); }
bool OutsideLinks::OpenFacebookFanpage() { return Open(LockScene::Instance().FanPageLink); }
bool OutsideLinks::OpenFacebookGroup() { return Open(LockScene::Instance().GroupLink); }

// An address may come from a server, and the system opens more than pages.
bool OutsideLinks::Open(const std::string& address) {
    const bool isPage = address.starts_with("https://") || address.starts_with("http://");
    return isPage && SDL_OpenURL(address.c_str()) == 0;
}
