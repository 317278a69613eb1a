#pragma once
#include "game/kit/singletons/SingletonOf.h"
#include "game/player/records/CloudResults.h"

namespace game {

// Signing in with the social network. It ends with the message LogedIntoServer or FacebookLoginFailed.
struct SignIn {
    static void Begin(const std::string& location);  // opens the phone's sheet, or says that there is no network
    static void With(const AccountInfo& account);    // what the sheet answers
    static void Resume();                            // at each start: who is signed in stays so, all through the run
    static void Fail();                              // the profile forgets the account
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

}  // namespace game
