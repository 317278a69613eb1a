#include "game/songs/zrm/BrevantHelper.h"

#include "engine/base/json/Json.h"
#include "engine/base/text/Text.h"
#include "engine/web/HostMap.h"
#include "engine/web/WebRequest.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {

struct Recommendation {
    struct Songs {
        std::optional<BrevantHelper::Ids> song_ids;
        DESCRIBED(Songs, song_ids)
    };
    bool success = false;
    Songs data;
    DESCRIBED(Recommendation, success, data)
};

engine::Routine Ask(std::string url, std::function<void(const BrevantHelper::Ids&)> onComplete) {
    LogV2::Log("Brevant Url: " + url);
    const engine::WebRequestRef request = engine::WebRequest::Get(url);
    co_await request->Send();
    Recommendation answer;
    if (!request->Succeeded() || !engine::ReadJson(answer, request->Text()).empty()) co_return;
    if (!answer.success || !answer.data.song_ids) co_return;
    LogV2::Log("Brevant response: " + engine::Join(*answer.data.song_ids, ","));
    if (onComplete) onComplete(*answer.data.song_ids);
}

}  // namespace

void BrevantHelper::Request(engine::Component& behaviour) const {
    Ids escaped;
    std::ranges::transform(recentZrmIDs_, std::back_inserter(escaped), engine::EscapeUrl);
    behaviour.Start(Ask(api_ + engine::Join(escaped, ","), onComplete_));
}

}  // namespace game
