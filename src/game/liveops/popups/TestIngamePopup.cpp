#include "game/liveops/popups/TestIngamePopup.h"

#include "engine/input/Clipboard.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/TextField.h"
#include "game/kit/actions/ActionSystem.h"
#include "game/liveops/popups/IngamePopupSystem.h"
#include "game/sdk/SQLiteService.h"

namespace game {

engine::Ref<TestIngamePopup>& TestIngamePopup::Testing() {
    static engine::PerRun<engine::Ref<TestIngamePopup>> panel;
    return *panel;
}

void TestIngamePopup::Show() {
    Testing() = nullptr;
    message->text.clear();
    input->SetText(cacheConfig);
    Owner().SetActive(true);
}

void TestIngamePopup::CopyConfigToClipboard() const { engine::SetClipboardText(input->Text()); }

void TestIngamePopup::ClearConfig() const { input->SetText(""); }

void TestIngamePopup::ShowPopup() {
    const std::string config = SQLiteService::CleanUpQueryString(input->Text());
    message->text = config.empty() ? "Config is empty" : IngamePopupSystem::Instance().TestShow(config);
    if (message->text != "success") return;
    ActionSystem::ExecuteAction(R"({"type": "NAVIGATE", "param": {"path": "HOME"}})");
    Hide();
    cacheConfig = config;
    Testing() = *this;
}

}  // namespace game
