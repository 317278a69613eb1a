/*
 * Switches between the parts of a theme's judgement area. Setup starts with the plain line,
 * SetupPerfectZone hides that line and hands the backgrounds to the zone, and a bus message can
 * show or hide the line later. Setup has to come first, since it would bring the line back.
 */
#include "game/effects/camera/PerfectArea.h"

#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "game/effects/Showing.h"
#include "game/effects/camera/DeviceIdentifier.h"
#include "game/effects/camera/PerfectLine.h"
#include "game/effects/camera/PerfectZone.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {

using Backgrounds = std::vector<engine::Ref<engine::Sprite>>;

}  // namespace

void PerfectLineHalloween::OnCreated() {
    if (DeviceIdentifier::IsTablet()) Owner().SetLocalScale({0.028f, 0.45f, 1});
}

void PerfectArea::Setup(engine::Entity& lineTransform, ThemeController& themeController) {
    Show(_perfectZone, false);
    Show(_perfectLineHalloween, false);
    Show(_perfectLine, true);
    if (_perfectLine) _perfectLine->Setup(lineTransform, themeController);
}

void PerfectArea::SetupPerfectZone(const Backgrounds& moodChangeBackgrounds) const {
    Show(_perfectLine, false);
    if (_perfectZone) _perfectZone->Setup(moodChangeBackgrounds);
}

void PerfectArea::OnEnabled() {
    Listen(MessageBusType::PerfectLineEnableStateChange, {this, &PerfectArea::OnPerfectLineEnableStateChange});
}

// A message without data is ignored, while data of another type than bool is logged and leaves the
// line as it is.
void PerfectArea::OnPerfectLineEnableStateChange(const Message& message) {
    if (!message.data || !_perfectLine) return;
    if (const bool* isShown = message.data.Find<bool>()) return Show(_perfectLine, *isShown);
    LogV2::LogError("[PerfectArea] Error processing OnPerfectLineEnableStateChaneg message: its data is no bool");
}

}  // namespace game
