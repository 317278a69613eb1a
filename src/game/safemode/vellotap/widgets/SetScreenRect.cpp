#include "game/safemode/vellotap/widgets/SetScreenRect.h"

#include "game/safemode/vellotap/popups/AppData.h"

namespace game::vellotap {

void SetScreenRect::OnFirstFrame() {
    constexpr float kNarrow = 16.0f / 9, kWidth = 1080;
    const AppData& app = AppData::Instance();
    engine::RectBox& rect = engine::RectBox::Need(Owner());
    switch (rectType) {
        case RectType::FILL:
            if (const engine::RectBox* parent = rect.Parent()) rect.SetSize(parent->Size());
            break;
        case RectType::FIT:
            if (app.ScreenRatio <= kNarrow) rect.SetSize({app.ScreenWidth, app.ScreenHeight * app.WidthRatio});
            else rect.SetSize({kWidth / app.WidthRatio, app.ScreenHeight / app.WidthRatio});
            break;
        case RectType::FILL_X: rect.SetWidth(app.ScreenWidth); break;
        case RectType::FILL_Y: rect.SetHeight(app.ScreenHeight); break;
    }
}

}  // namespace game::vellotap
