#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSController.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/PlayerDataService.h"
#include "game/result/extras/SocialPicture.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

// Previews a picture of a result before it is posted. Its data is the picture's file; whoever posts it listens to the
// share button and tells the message bus how it goes.
class ShareFacebookPopUp : public SSController {
public:
    Ref<Image> uiScreenShot, userAvatar;
    Ref<Entity> delayPanel, screenShotPanel, confirmDiscardPanel, shareBtn;
    Ref<Sprite> defaultAvatar;
    Ref<Label> commandText;
    Event<> onShare;

    void OnSet(const Any& data) override {
        const auto* file = data.Find<std::vector<std::uint8_t>>();
        Texture* picture = file ? Texture::Decode(*file, "shared picture") : nullptr;
        if (!picture) return;
        DropPicture();
        picture_ = &Sprite::Make(*picture, {.pivot = Vec2(0)});
        uiScreenShot->SetSprite(picture_);
        Start(Reveal());
        const std::string& account = PlayerDataService::Instance().GetPlayerData().facebook_id;
        if (account.empty()) userAvatar->SetSprite(defaultAvatar);
        else ShowSocialPicture(*userAvatar, account);
        commandText->Owner().SetActive(false);
        shareBtn->SetActive(true);
    }
    void OnKeyBack() override {
        if (!SSSceneManager::Instance()->M_IsBusy() && !SceneManager::GetIsLoadingShield()) OnShareFbBackgroundClick();
    }

    void SendUserMessageButtonClick() { onShare(); }
    void SendCancel() const { SceneManager::CloseScene(); }
    void OnShareFbBackgroundClick() const { confirmDiscardPanel->SetActive(true); }
    void OnConfirmDiscardBackgroundClick() const { confirmDiscardPanel->SetActive(true); }
    void OnKeepButtonClick() const { confirmDiscardPanel->SetActive(false); }
    void OnDiscardButtonClick() const {
        confirmDiscardPanel->SetActive(false);
        SendCancel();
    }
    DESCRIBED(ShareFacebookPopUp, uiScreenShot, userAvatar, delayPanel, screenShotPanel, confirmDiscardPanel, shareBtn,
              defaultAvatar, commandText, onShare, SendUserMessageButtonClick, SendCancel, OnShareFbBackgroundClick,
              OnConfirmDiscardBackgroundClick, OnKeepButtonClick, OnDiscardButtonClick)

protected:
    void OnEnabled() override {
        using enum MessageBusType;
        SSController::OnEnabled();
        messages_.Add(PostingToFacebook, {*this, [this](const Message&) { ShowStatus(LocalizationData::Get("309")); }});
        messages_.Add(CompletedPostStatusShareFacebook, {*this, [this](const Message& status) {
                                                             ShowStatus(status.data.Or(std::string()));
                                                             closing_.End();
                                                             closing_ = Start(CloseSoon());
                                                         }});
        messages_.Add(FacebookLoginFailed,
                      {*this, [](const Message&) {
                           MessageBus::Announce({CompletedPostStatusShareFacebook, LocalizationData::Get("306")});
                       }});
    }
    void OnDisabled() override { messages_.Clear(); }
    void OnDestroyed() override { DropPicture(); }

private:
    Routine Reveal() {
        delayPanel->SetActive(true);
        screenShotPanel->SetActive(false);
        confirmDiscardPanel->SetActive(false);
        co_await Seconds(1.5f);
        delayPanel->SetActive(false);
        screenShotPanel->SetActive(true);
    }
    Routine CloseSoon() {
        co_await Seconds(1);
        SendCancel();
    }
    void ShowStatus(const std::string& status) const {
        commandText->Owner().SetActive(true);
        commandText->SetText(status);
        shareBtn->SetActive(false);
    }
    void DropPicture() {
        if (!picture_) return;
        if (Texture* texture = picture_->GetTexture()) texture->Destroy();
        std::exchange(picture_, nullptr)->Destroy();
    }

    Ref<Sprite> picture_;
    Started closing_;
    MessageSubscriptions messages_;
};

}  // namespace game
