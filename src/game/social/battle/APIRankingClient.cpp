#include "game/social/battle/APIRankingClient.h"

#include "game/config/app/GameConst.h"

namespace game {

engine::WebRequestRef APIRankingClient::MakeRequest(std::string url, const std::optional<std::string>& data) const {
    engine::WebHeaders form{{"accessKey", accessKey}, {"version", std::string(GameConst::VERSION)}};
    if (data) form.emplace_back("data", *data);
    const engine::WebRequestRef request = engine::WebRequest::PostForm(std::move(url), form);
    request->SetHeader("accesskey", accessKey);
    return request;
}

}  // namespace game
