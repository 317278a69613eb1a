#pragma once
#include "game/kit/singletons/SingletonOf.h"
#include "game/player/records/CloudResults.h"

namespace game {

// Signing in with the social network. It ends with the message LogedIntoServer or FacebookLoginFailed.
struct SignIn {
    static void Begin(const std::string& location);  // opens the phone's sheet, or says that there is no network
    static void With(const AccountInfo& account);    // the account that was chosen on the sheet
    // Called at each start: keeps the player signed in for the whole run.
    static void Resume();
    static void Fail();  // removes the account from the profile
};

// Accounts of the second kind. Nothing on this platform begins such a sign-in, but one that is reported is accepted.
// Unused in the game.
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

    // Links this account to the social one, unless that is done already, and announces LinkAccountChanged.
    engine::Task<bool> CheckAndLinkAccount();
    // The accounts that are linked to `facebookId`; nothing when the backend does not answer.
    static engine::Task<std::optional<LinkAccountResult>> RequestCheckLinkedAccount(std::string facebookId,
                                                                                    std::string accountId,
                                                                                    std::string accountType);
    engine::Task<bool> RequestLinkApple() const;
};

}  // namespace game
