#include "game/devtools/panel/switches/GMOpenFlow.h"

#include "engine/base/PerRun.h"
#include "engine/draw/Screen.h"
#include "engine/files/Settings.h"
#include "engine/input/Input.h"
#include "game/app/GameSceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/devtools/panel/GMTool.h"
#include "game/devtools/panel/PasswordPopup.h"
#include "game/kit/logging/LogV2.h"
#include "game/ui/popups/MessagePopup.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

const TovGlobalConfig& Remote() { return ConfigManager::Instance().GameConfigsFrb().globalConfig; }

}  // namespace

void SecretFlow::OnButtonClick(int index) {
    if (!Remote().enableFlowOpenGM || !taps_.Tap(index)) return;
    LogV2::Log("open GM");
    CheckShowGM();
}
void SecretFlow::OnFrame() {
    if (!useGesture) return;
    gesture_.numOfCircleToShow = numOfCircleToShow;
    if (gesture_.Follow(engine::TheInput().Touches(), engine::TheScreen().Size()) && !IsOpen()) CheckShowGM();
}

void SecretFlow::CheckShowGM() {
    const std::optional<std::string> password = Password();
    if (!password) return;
    if (password->empty() || alreadySuccess()) return Open();
    PasswordPopupData question;
    question.title = "PASSWORD REQUIRED!";
    question.OnSubmit = {*this, [this](const std::string& text) { OnSubmit(text); }};
    SV_Root::Instance().LoadPopup(PopupID::PasswordPopup, question);
}
void SecretFlow::OnSubmit(const std::string& text) const {
    SV_Root::Instance().Close();
    if (text == Password()) {
        alreadySuccess() = true;
        return Open();
    }
    MessagePopup::MessagePopupData answer;
    answer.title = "ERROR!";
    answer.content = "Wrong password!";
    answer.type = MessagePopup::MessagePopupType::Ok;
    SV_Root::Instance().LoadPopup(PopupID::MessagePopup, answer);
}

// ---------------------------------------------------------------- the two of them
std::optional<std::string> GMOpenFlow::Password() const {
    return Remote().passwordGM.value_or(engine::TheSettings().Text("developer.password"));
}
bool& GMOpenFlow::alreadySuccess() const {
    static engine::PerRun<bool> known;
    return *known;
}
bool GMOpenFlow::IsOpen() const { return GMTool::Instance() && GMTool::Instance()->IsShow(); }
void GMOpenFlow::Open() const { GMTool::Show(); }

std::optional<std::string> GMApprovalProcessFlow::Password() const {
    return engine::TheSettings().Text("developer.approval_password");
}
bool& GMApprovalProcessFlow::alreadySuccess() const {
    static engine::PerRun<bool> known;
    return *known;
}
void GMApprovalProcessFlow::Open() const {
    auto* scenes = dynamic_cast<GameSceneManager*>(SSSceneManager::Instance());
    if (scenes) scenes->ShowGMApprovalProcess();
}

}  // namespace game
