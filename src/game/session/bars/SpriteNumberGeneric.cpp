#include "game/session/bars/SpriteNumberGeneric.h"

#include "engine/base/text/Text.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextRenderer.h"
#include "game/config/abtest/AbtestController.h"
#include "game/gameplay/judging/score/IncreaseScoreInGame.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/run/MultiplierSystem.h"
#include "game/session/bars/SpriteNumberItem.h"

namespace game {

void SpriteNumberGeneric::OnCreated() {
    if (!genaricNumber) return;
    const AbtestController& tests = AbtestController::Instance();
    if (tests.GetOptionAb("AB_FEVER_MODE5") >= 0) {
        const std::vector<std::string> parts = engine::Split(tests.GetDataOptionAb("AB_FEVER_MODE5"), "|");
        showEffect_ = parts.size() == 2 && parts[1] != "on";
    }
    MessageBus::Instance().Subscribe(MessageBusType::FeverModeColor, {this, &SpriteNumberGeneric::OnFeverColor});
    for (int i = 0; i < limitNumberColumn; ++i) {
        engine::Entity& digit = engine::Copy(genaricNumber->Owner(), &Owner());
        digit.SetLocalPosition({spaceAmongNumber * static_cast<float>(i), 0, 0});
        digit.SetLocalScale(scale);
        numbers_.push_back(digit.Get<SpriteNumberItem>());
    }
    if (Owner().Parent()) cachePosition_ = Owner().Parent()->LocalPosition();
    if (x2Fever) x2Fever->SetLocalScale({85, 85, 0});
    if (textMultiplier) textMultiplier->sortingOrder = 100;
}

void SpriteNumberGeneric::OnEnabled() {
    Listen(IncreaseScoreInGame::OnScoreChange(), {this, &SpriteNumberGeneric::OnScoreChanged});
}

void SpriteNumberGeneric::OnScoreChanged(int total) {
    RenderNumber(total);
    const MultiplierSystem& system = MultiplierSystem::Instance();
    if (!multiplier || !system.IsUsingMultiplier() || multiplier->Owner().OwnActive()) return;
    multiplier->Owner().SetActive(true);
    if (textMultiplier) textMultiplier->text = "x" + std::to_string(system.TotalMultiplier());
}

void SpriteNumberGeneric::RenderNumber(int number) {
    if (number < 0) return;
    const std::string digits = std::to_string(number);
    if (digits.size() > numbers_.size()) return;
    for (std::size_t i = 0; i < numbers_.size(); ++i) {
        if (i < digits.size()) numbers_[i]->SetNumber(digits[i] - '0');
        else numbers_[i]->SetInvisible();
    }
    const float width = spaceAmongNumber * static_cast<float>(digits.size() - 1);
    if (engine::Entity* row = Owner().Parent()) row->SetLocalPosition(cachePosition_ - engine::Vec3(width / 2, 0, 0));
    if (x2Fever) x2Fever->SetLocalPosition({width + 45, 32, 0});
    if (multiplier) multiplier->Owner().SetLocalPosition({-60, 0, 0});
}

void SpriteNumberGeneric::FadeOutScore(float duration) {
    for (const auto& number : numbers_) number->FadeOutRenderer(duration);
}

// The engine sends white when fever is over.
void SpriteNumberGeneric::OnFeverColor(const Message& message) {
    const auto* color = message.data.Find<engine::Color>();
    if (!showEffect_ || !x2Fever || !color) return;
    const engine::Vec4 off = engine::Vec4(color->r, color->g, color->b, color->a) - engine::Vec4(1);
    x2Fever->SetActive(glm::dot(off, off) >= 1e-10f);
}

}  // namespace game
