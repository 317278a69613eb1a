/*
 * Runs the introduction as a row of pages, one of which can ask the player to pick artists.
 * Enabling the popup subscribes to the survey message and, if it leads on, closes it at once for
 * the next scene. Otherwise the message builds the pages from the test's option and hands their
 * names to the scroll view. From there the handlers for dragging, progress and page changes keep
 * the buttons, dots and analytics in step with the scroll view, while `AllowsNext` decides for
 * both button and swipe whether the player may go forward.
 */
#include "engine/base/text/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/UiTweens.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSController.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/home/SmoothSwichScene.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/player/device/HapticFeedbackController.h"
#include "game/sdk/GeoLocationManager.h"
#include "game/songlists/StoragePermission.h"
#include "game/songs/SongTitle.h"
#include "game/tutorial/intro/SnapScrollView.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/widgets/Toast.h"

namespace game {

using namespace engine;

struct SingerItemData {
    std::string name;
    Ref<Sprite> avatar;
    DESCRIBED(SingerItemData, name, avatar)
};

class SingerItem : public Component {
public:
    Event<> OnItemSelected;
    Ref<Image> singerImage;
    Ref<Label> singerName;
    Ref<Entity> pickedMark;

    void SetData(const SingerItemData& data) const {
        singerImage->SetSprite(data.avatar);
        singerName->text = ArtistNamed(data.name);
        pickedMark->SetActive(false);
    }
    bool IsPicked() const { return pickedMark->OwnActive(); }
    // Each click toggles the mark. Picking is logged and unpicking is not, but both raise the
    // event, since either can change whether the player may go on.
    void OnItemClicked() {
        pickedMark->SetActive(!IsPicked());
        if (IsPicked()) AnalyticsHelper::LogNormalAnalytic("Intro04_singerpick", "singername", Owner().name);
        OnItemSelected();
    }
    DESCRIBED(SingerItem, singerImage, singerName, pickedMark, OnItemClicked)
};

class SingerList : public Component {
public:
    Event<> OnItemSelected;
    std::vector<SingerItemData> singers;
    Ref<Entity> itemPrefab;

    // Counted from the items' marks at each call, so there is no separate count to keep up to
    // date.
    auto NumberOfPickedItem() const {
        return std::ranges::count_if(Owner().GetAllBelow<SingerItem>(), &SingerItem::IsPicked);
    }
    DESCRIBED(SingerList, OnItemSelected, singers, itemPrefab)

private:
    void OnCreated() override {
        for (const SingerItemData& singer : singers) {
            // The prefab must carry a `SingerItem`; the result is used without a test.
            SingerItem& item = *Copy(*itemPrefab, &Owner()).Get<SingerItem>();
            // `OnItemClicked` reports the entity's name to analytics, so it has to be the
            // singer's.
            item.Owner().name = singer.name;
            item.SetData(singer);
            item.OnItemSelected += {*this, [this] { OnItemSelected(); }};
        }
    }
};

// Pages that introduce the game; the player's test names them, and they come when the welcome survey is done. One that
// `leadsOn` goes to the choice of genres at once.
class IntroPopup : public SSController {
public:
    Ref<SnapScrollView> snapScrollView;
    Ref<SingerList> singerList;
    Ref<CanvasGroup> subIntroCanvas, nextButton;
    Ref<Entity> welcomeObj, xmasHat, dots, lastButton;
    Ref<VisualState> page1ImageVS;  // its second state is for Japan
    bool leadsOn = true;

    void OnEnableFS() override {
        SmoothSwichScene::Instance().Show(false, 0.2f);
        SceneManager::Instance().SceneLocation = SceneLocationForAnalytics::sub_catalog;
        // Cleared first, so that enabling the popup again does not build the pages twice for one
        // message.
        messages_.Clear();
        messages_.Add(MessageBusType::DoneWelcomeInappSurvey, {*this, [this](const Message&) { BuildPages(); }});
        if (page1ImageVS)
            page1ImageVS->SetState(ToLower(GeoLocationManager::Instance().GetCountryCode()) == "jp" ? 1 : 0);
        if (xmasHat) xmasHat->SetActive(ConfigManager::Instance().GameConfigsFrb().showXmasHat2);
        // The time on the first page is measured from here.
        timePageChanged_ = TheClock().Real();
        AudioEffectManager::Instance().SetInIntro(false);
        if (leadsOn) ShowTutorial();
    }
    void OnKeyBack() override { BtnPrevious_Click(); }

    void ShowTutorial() {
        const auto& flow = ConfigManager::Instance().GameConfigsFrb().TutorialFlow;
        if (!flow || !flow->genreSelect) AudioEffectManager::Instance().ResetIntro();
        OnClose();
        AfterStoragePermission([] { SceneManager::OpenScene(Scenes::OnBoarding); });
    }
    void BtnNext_Click() {
        // A click that ends a far drag is swallowed once by resetting the flag. On the last page,
        // say index 3 of 4, 3 + 1 >= 4 and nothing happens.
        if (std::exchange(isDragged_, false) || currentScreen_ + 1 >= snapScrollView->PageCount()) return;
        if (AllowsNext()) snapScrollView->SetPage(currentScreen_ + 1, kTurn);
        else ShowToast(LocalizationData::Get("765"));
    }
    void BtnPrevious_Click() {
        if (currentScreen_ > 0) snapScrollView->SetPage(currentScreen_ - 1, kTurn);
    }
    // A duration of 0 jumps without a turn. The lower bound keeps the page from being -1 when
    // there are none.
    void ButtonSkip_OnClick() const { snapScrollView->SetPage(std::max(0, snapScrollView->PageCount() - 1), 0); }

    void OnDragging(bool isFar) { isDragged_ = isFar; }
    void OnProgressChanged(float progress) const {
        // With three pages the last button appears at progress 2; at 1.9, still turning, the next
        // button stays.
        const bool isAtEnd = progress >= static_cast<float>(snapScrollView->PageCount() - 1);
        nextButton->Owner().SetActive(!isAtEnd);
        lastButton->SetActive(isAtEnd);
    }
    void OnPageChanged(int index) {
        const int number = index + 1;
        const double now = TheClock().Real();
        // The exchange stores the new time and yields the old one, so what is logged is the time
        // since the previous page change.
        AnalyticsHelper::LogEventSubCataShow(number, static_cast<float>(now - std::exchange(timePageChanged_, now)));
        currentScreen_ = index;
        isDragged_ = false;
        // Must follow the update of `currentScreen_`, which `AllowsNext` reads.
        RefreshNext();
        for (int i = 0; Entity * dot : dots->Children()) dot->Get<Image>()->color.a = i++ == index ? 1 : kFaint;
        // What follows happens once for each page, however often the player turns back and forth.
        if (!seenPages_.insert(number).second) return;
        // The number is already in the set, so this holds only for the furthest page so far: after
        // a jump from 1 to 4, going back to 3 gives no haptic.
        if (number == *seenPages_.rbegin()) HapticFeedbackController::Instance().PlayHaptic();
        if (GlobalService::IsNewUser()) AnalyticsHelper::LogNormalAnalytic("FN_Intro0" + std::to_string(number));
    }
    // Passes the same verdict to the scroll view, so a swipe cannot get past a page where the
    // button is refused. It has to run again whenever a pick changes.
    void RefreshNext() const {
        snapScrollView->allowNext = AllowsNext();
        nextButton->alpha = AllowsNext() ? 1 : kFaint;
    }

    DESCRIBED(IntroPopup, snapScrollView, singerList, subIntroCanvas, nextButton, welcomeObj, xmasHat, dots, lastButton,
              page1ImageVS, leadsOn, ShowTutorial, BtnNext_Click, BtnPrevious_Click, ButtonSkip_OnClick, OnDragging,
              OnProgressChanged, OnPageChanged, RefreshNext)

private:
    static constexpr float kTurn = 0.5f, kFaint = 0.35f;

    void BuildPages() {
        // The option is a list of page names split by colons: "A:ChooseArtist" gives two pages and
        // makes a pick compulsory.
        const std::string option(Trim(AbtestController::Instance().GetDataOptionAb("AB_CHOOSE_ARTIST")));
        // An empty option or one that starts with 0 lets the player go on without a pick.
        mustPick_ = !option.empty() && !option.starts_with('0');
        activePages_ = Split(option, ":", EmptyParts::Drop);
        // Names without a child in the scroll view are dropped, so that the dots and `AllowsNext`
        // count pages that exist.
        std::erase_if(activePages_, [this](const std::string& name) { return !snapScrollView->Owner().Find(name); });
        welcomeObj->SetActive(false);
        subIntroCanvas->Owner().SetActive(true);
        RectBox& panel = RectBox::Need(subIntroCanvas->Owner());
        // Slides in from one panel width to the right.
        SlideTo(panel, Vec2(0), 0.4).From({panel.Width(), 0}).SetEase(Ease::OutQuad).SetDelay(0.2);
        for (std::size_t i = 0; Entity * dot : dots->Children()) dot->SetActive(i++ < activePages_.size());
        snapScrollView->Init(activePages_);
        // `Init` raises no page change, so the first page is announced by hand.
        OnPageChanged(0);
    }
    bool AllowsNext() const {
        // Before the pages are built the list is empty; the bounds test below then allows going
        // on.
        const auto page = static_cast<std::size_t>(currentScreen_);
        return !mustPick_ || page >= activePages_.size() || activePages_[page] != "ChooseArtist" ||
               singerList->NumberOfPickedItem() > 0;
    }

    MessageSubscriptions messages_;
    std::vector<std::string> activePages_;
    std::set<int> seenPages_;
    double timePageChanged_ = 0;
    int currentScreen_ = 0;
    bool isDragged_ = false, mustPick_ = false;
};

}  // namespace game
