#include "picture/scene_assets.h"
#include "speech_bubble.h"

REGISTER_COMPONENT(DialogEffect)
REGISTER_COMPONENT(SpeechBubble)

void DialogEffect::Init(const std::string& content, Tint bubbleColor, Tint textColor, DIALOG_POSITION corner,
                        const Vec3& place, float time) {
    if (!m_bubble) m_bubble = &GetNode().Add<SpeechBubble>();
    m_bubble->color = bubbleColor;
    m_bubble->textColor = textColor;
    m_bubble->corner = corner;
    SetText(content);
    SetPosition(place);
    SetTime(time);
    if (time > 0) Invoke<&BattleEffect::ReturnToPool>(time);
}

void DialogEffect::SetText(const std::string& content) {
    m_bubble->text = content;
    m_bubble->RestartGrowth();
}

void DialogEffect::SetPosition(const Vec3& position) { GetNode().SetPosition(position); }

namespace {
constexpr float kTextSize = 0.26f, kMaxWidth = 3.2f, kMargin = 0.16f;  // scene units
constexpr float kTipHeight = 0.22f;                                    // from the speaker to the bubble
constexpr float kGrowTime = 0.12f;                                     // seconds
}  // namespace

Drawable::Box SpeechBubble::Bounds() const {
    const Vec2 at = GetNode().Position(), reach{kMaxWidth + 1, kMaxWidth};
    return {at - reach, at + reach};
}

void SpeechBubble::Draw(Painter& painter) {
    m_layout.Arrange(text, "note", {.size = kTextSize, .color = textColor, .room = {kMaxWidth, 0}, .wrap = true});
    const bool isUp = corner == DIALOG_POSITION::UP_LEFT || corner == DIALOG_POSITION::UP_RIGHT;
    const bool isLeft = corner == DIALOG_POSITION::UP_LEFT || corner == DIALOG_POSITION::BOTTOM_LEFT;
    const float growth = std::min(m_age / kGrowTime, 1.f);
    const Vec2 tip = GetNode().Position();
    const Vec2 half = (m_layout.Size() * 0.5f + Vec2{kMargin * 1.6f, kMargin}) * growth;
    const Vec2 centre = tip + Vec2{(isLeft ? -0.6f : 0.6f) * half.x, (isUp ? 1 : -1) * (half.y + kTipHeight)};

    SceneAssets& assets = *SceneAssets::Get();
    const auto bubble = assets.FindPicture("Effects/speech"), tipPicture = assets.FindPicture("Effects/speech_tip");
    constexpr float kEdge = 34, kScale = 0.006f;  // border of the picture in pixels; scene units for each pixel
    if (bubble)
        painter.DrawNineSlice(bubble->picture, {centre.x - half.x, centre.y + half.y},
                              {centre.x + half.x, centre.y - half.y}, {kEdge, kEdge, kEdge, kEdge}, kScale, color);
    if (tipPicture && growth >= 1) {
        const float outlineDistance = half.y - 8 * kScale;  // from the bubble's centre to the middle of its outline
        const float edge = centre.y + (isUp ? -outlineDistance : outlineDistance), side = isLeft ? 1.f : -1.f,
                    down = isUp ? -1.f : 1.f;
        const Vec2 from = tipPicture->from * kScale, to = tipPicture->to * kScale;
        const float x = tip.x - side * 0.2f;
        painter.Draw(tipPicture->picture,
                     {{x + side * from.x, edge + down * from.y},
                      {x + side * to.x, edge + down * from.y},
                      {x + side * to.x, edge + down * to.y},
                      {x + side * from.x, edge + down * to.y}},
                     color);
    }
    if (growth >= 1) m_layout.Draw(painter, centre);
}
