#pragma once
#include "game/kit/bus/MessageBus.h"
#include "game/kit/singletons/SingletonOf.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/records/CloudResults.h"
#include "game/social/SocialHelpers.h"
#include "game/ui/views/SVView.h"

namespace game {

// Signing in with the social network. It ends with the message LogedIntoServer or FacebookLoginFailed.
struct SignIn {
    static void Begin(const std::string& location);  // opens the phone's sheet, or says that there is no network
    static void With(const AccountInfo& account);    // what the sheet answers
    static void Resume();                            // at each start: who is signed in stays so
    static void Fail();                              // the profile forgets the account
};

// Stands for the sheet of the phone, and offers its accounts.
class SignInSheet : public SVView {
public:
    void OnKeyBack() override { OnClose(); }
    void OnAfterHide() override;  // answers, so that what follows does not open over it
    void Choose(std::string id, std::string name);
    DESCRIBED(SignInSheet, Choose)

private:
    std::optional<AccountInfo> chosen_;
};

// The sign-in button of a menu. It is seen until the player has signed in.
class SignInButtonGroup : public engine::Component {
public:
    engine::Ref<engine::Entity> target;
    std::string location = "ldb";
    engine::Event<> OnStatusChanged;

    void OnSignInClick() const { SignIn::Begin(location); }
    void OnLinkAppleClick() const;
    DESCRIBED(SignInButtonGroup, target, location, OnStatusChanged, OnSignInClick, OnLinkAppleClick)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void UpdateUIState() const;
    MessageSubscriptions messages_;
};

// Invites the player to sign in, or to link a second account.
class LoginMessagePopup : public SVView {
public:
    void OnKeyBack() override { OnClose(); }
    void OnLoginClick();
    DESCRIBED(LoginMessagePopup, OnLoginClick)
};

// The second kind of account. No sign-in of it can be begun on this platform; one that is reported is taken.
class SignInWithAppleHelper : public SingletonOf<SignInWithAppleHelper> {
public:
    static constexpr const char* ACCOUNT_TYPE = "apple";
    enum class CredentialState : int { Revoked = 0, Authorized = 1, NotFound = 2 };
    struct Result {
        std::string userId, email, displayName, identityToken, error;
    };
    engine::Event<bool> OnLoggedIn;
    AccountInfo userInfo;
    CredentialState userCredentialState = CredentialState::NotFound;

    static bool IsActive() { return false; }
    void OnLogin(const Result& result);
    void OnCredentialState(CredentialState state, const std::string& error = {});

    // Links it to the social account, unless it is linked already; then comes the message LinkAccountChanged.
    engine::Task<bool> CheckAndLinkAccount();
    // What is linked to an account; nothing without an answer.
    static engine::Task<std::optional<LinkAccountResult>> RequestCheckLinkedAccount(std::string facebookId,
                                                                                    std::string accountId,
                                                                                    std::string accountType);
    engine::Task<bool> RequestLinkApple() const;
};

// Asks which profile to keep: the backend's or the device's. Its data is a ConflictDataHandle.
class NewConflictDataPopup : public SVView {
public:
    struct Side {
        engine::Ref<engine::Image> avatar;
        engine::Ref<engine::Label> userName, level, crown, coin, ruby;
        DESCRIBED(Side, avatar, userName, level, crown, coin, ruby)
    };
    Side server, local;
    engine::Ref<engine::Entity> choice, confirmNo;  // one of them is seen

    void OnSet(const engine::Any& given) override;
    void OnKeyBack() override;
    void OnClose() override;  // without a choice the sign-in has failed
    void OnYesBtnTap() { Choose(true); }
    void OnNoBtnTap() const { ShowConfirmation(true); }
    void OnReturnConflictData() const { ShowConfirmation(false); }
    void OnUsingLocaldata() { Choose(false); }
    DESCRIBED(NewConflictDataPopup, server, local, choice, confirmNo, OnYesBtnTap, OnNoBtnTap, OnReturnConflictData,
              OnUsingLocaldata)

private:
    void ShowConfirmation(bool isShown) const;
    void Choose(bool isServer);

    std::optional<ConflictDataHandle> dataServer;  // until it is answered
    LatePicture serverPicture_, localPicture_;
};

}  // namespace game
