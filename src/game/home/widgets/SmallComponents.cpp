// Single-purpose components that scenes bind to their buttons, cells and debug panels.
#include "engine/base/text/Format.h"
#include "engine/host/Memory.h"
#include "engine/input/Pointer.h"
#include "engine/motion/animators/Animator.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/TextField.h"
#include "game/app/GameSettingInitial.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/home/HomeHelpers.h"
#include "game/kit/singletons/SceneSingleton.h"
#include "game/liveops/content/RemoteFiles.h"
#include "game/songlists/list/CellView.h"

namespace game {

// Opens a scene, as a screen or as a popup.
class GotoScene : public engine::Component {
public:
    Scenes sceneName = Scenes::MergeSceneUI_3;

    void GoScene() const { SceneManager::OpenScene(sceneName); }
    void GoPopUp() const { SceneManager::OpenPopup(sceneName); }
    DESCRIBED(GotoScene, sceneName, GoScene, GoPopUp)
};

// A song list's row with the home leaderboard, as it looks to a player who is not signed in.
class ItemLeaderBoard : public ItemInSongList {
public:
    engine::Ref<engine::Entity> objLogin, objData;
    DESCRIBED(ItemLeaderBoard, objLogin, objData)

private:
    void OnEnabled() override {
        ShowIfSet(objLogin, true);
        ShowIfSet(objData, false);
    }
};

// Fades a hint in, and then lets its finger tap.
class OnboadingAnimation : public engine::Component {
public:
    engine::Ref<engine::CanvasGroup> alphaTween;
    float seconds = 0.35f;
    engine::Ref<engine::Animator> anm;

    void PlayAnimation() { engine::FadeTo(*alphaTween, 1, seconds).OnComplete({this, &OnboadingAnimation::TapEffect}); }
    void TapEffect() const { anm->SetTrigger("play"); }
    DESCRIBED(OnboadingAnimation, alphaTween, seconds, anm, PlayAnimation, TapEffect)
};

// Shows or hides the testers' part of a menu.
class ContentGMShow : public MonoSingleton<ContentGMShow> {
public:
    engine::Ref<engine::Entity> content;

    void InitGMSetting(bool isShow) const { ShowIfSet(content, isShow); }
    DESCRIBED(ContentGMShow, content, InitGMSetting)
};

// Shows the second of a tutorial's two variants.
class ABtutorialController : public engine::Component {
public:
    engine::Ref<engine::Entity> ab0, ab1;
    DESCRIBED(ABtutorialController, ab0, ab1)

private:
    void OnEnabled() override {
        ShowIfSet(ab0, false);
        ShowIfSet(ab1, true);
    }
};

// Steps a text field through the kinds of input and of keyboards, and names them.
class DemoInputText : public engine::Component {
public:
    engine::Ref<engine::TextField> input;
    engine::Ref<engine::Label> lbValidation, lbMobileKeyBoard;

    void ChangeValidation() {
        val = (val + 1) % std::ssize(kValidations);
        lbValidation->text = kValidations[val].first;
        Validate(input->Text());
    }
    void ChangeKeyBoard() {
        static constexpr const char* names[] = {"Default",   "ASCIICapable", "NumbersAndPunctuation", "URL",
                                                "NumberPad", "PhonePad",     "NamePhonePad",          "EmailAddress"};
        keyBoard = (keyBoard + 1) % std::ssize(names);
        lbMobileKeyBoard->text = names[keyBoard];
    }
    DESCRIBED(DemoInputText, input, lbValidation, lbMobileKeyBoard, ChangeValidation, ChangeKeyBoard)

private:
    static constexpr std::pair<const char*, bool (*)(int)> kValidations[] = {
        {"None", [](int) { return true; }},
        {"Integer", [](int c) { return std::isdigit(c) || c == '-'; }},
        {"Float", [](int c) { return std::isdigit(c) || c == '-' || c == '.'; }},
        {"Alphanumeric", [](int c) { return std::isalnum(c) != 0; }},
        {"Username", [](int c) { return std::islower(c) || std::isdigit(c); }},
        {"Name", [](int c) { return std::isalpha(c) || c == ' ' || c == '\''; }},
        {"Filename", [](int c) {
             return std::string_view(":/\\<>|^*;\"`\t\n").find(static_cast<char>(c)) == std::string_view::npos;
         }}};

    void OnCreated() override { input->changed += {this, &DemoInputText::Validate}; }
    void Validate(const std::string& typed) {
        std::string text = typed;
        if (val >= 0) std::erase_if(text, [this](unsigned char c) { return !kValidations[val].second(c); });
        input->SetTextSilently(std::move(text));
    }
    std::ptrdiff_t val = -1, keyBoard = -1;
};

// Chooses between the icons of a video button, as the configuration says.
class SwitchAdIcon : public engine::Component {
public:
    std::vector<engine::Ref<engine::Label>> _lbTexts;
    engine::Ref<engine::Entity> oldAd, newAd;
    bool isEnabled = false;

    void ChangeButtonText(std::string text) const {
        for (const auto& label : _lbTexts) label->text = text;
    }
    DESCRIBED(SwitchAdIcon, _lbTexts, oldAd, newAd, isEnabled, ChangeButtonText)

private:
    void OnCreated() override {
        if (!isEnabled) return;
        const bool isNew = ConfigManager::Instance().GameConfigsFrb().IconPlayAdsWithoutAdsLabel;
        ShowIfSet(newAd, isNew);
        ShowIfSet(oldAd, !isNew);
    }
};

// Tells whoever listens of drags over the menu's background.
class DragHomeEffect : public engine::Component, public engine::IDrag, public engine::IEndDrag {
public:
    engine::Event<engine::Vec2> onDrag;
    engine::Event<> onDragEnd;
    DESCRIBED(DragHomeEffect, onDrag, onDragEnd)

private:
    void OnDrag(const engine::PointerEvent& event) override { onDrag(event.moved); }
    void OnEndDrag(const engine::PointerEvent&) override { onDragEnd(); }
};

// A debug overlay: frame rate, the heap, and which configuration is read.
class MemoryControll : public engine::Component {
public:
    engine::Ref<engine::Label> lbShow;
    bool isShow = true;
    DESCRIBED(MemoryControll, lbShow, isShow)

private:
    void OnFrame() override {
        if (!isShow) return;
        deltaTime += (engine::TheClock().unscaledDelta - deltaTime) * 0.1f;
        const engine::HeapUse heap = engine::MeasureHeap();
        const GameSettingInitial& settings = GameSettingInitial::Instance();
        lbShow->text = engine::Format(
            "FPS: {0:0}\nTotalAllocatedMemory : {1}mb\nTotalReservedMemory : {2}mb\nTotalUnusedReservedMemory : {3}mb\n"
            "App name: Noctavia\nConfigURL: {4}\nVersionURL: {5}",
            1 / deltaTime, heap.used >> 20, heap.reserved >> 20, (heap.reserved - heap.used) >> 20,
            FileNameOfUrl(settings.configFileURL), FileNameOfUrl(settings.gameVersionFileURL));
    }
    float deltaTime = 1 / 60.f;
};

}  // namespace game
