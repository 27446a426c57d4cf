#include "resolution.h"

#include <SDL.h>

#include <cmath>

static bool IsReduced(SDL_Renderer* renderer) {
    SDL_RendererInfo info{};
    SDL_GetRendererInfo(renderer, &info);
    return Resolution::scale < 1 && !(info.flags & SDL_RENDERER_SOFTWARE);
}

Engine::Vec2 Resolution::DrawnSize(SDL_Renderer* renderer) {
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(renderer, &width, &height);
    const float share = IsReduced(renderer) && !SDL_GetRenderTarget(renderer) ? scale : 1;
    return {std::floor(float(width) * share), std::floor(float(height) * share)};
}

void Resolution::BeginFrame(SDL_Renderer* renderer) {
    if (!IsReduced(renderer)) return;
    const Engine::Vec2 size = DrawnSize(renderer);
    int width = 0, height = 0;
    if (m_reduced) SDL_QueryTexture(m_reduced, nullptr, nullptr, &width, &height);
    if (width != int(size.x) || height != int(size.y)) {
        if (m_reduced) SDL_DestroyTexture(m_reduced);
        m_reduced =
            SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, int(size.x), int(size.y));
        SDL_SetTextureScaleMode(m_reduced, SDL_ScaleModeLinear);
        SDL_SetTextureBlendMode(m_reduced, SDL_BLENDMODE_NONE);
    }
    SDL_SetRenderTarget(renderer, m_reduced);
}

void Resolution::EndFrame(SDL_Renderer* renderer) {
    if (!SDL_GetRenderTarget(renderer)) return;
    SDL_SetRenderTarget(renderer, nullptr);
    SDL_RenderCopy(renderer, m_reduced, nullptr, nullptr);
}
