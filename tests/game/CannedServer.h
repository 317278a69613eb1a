#pragma once
#include "engine/web/Web.h"

// Takes the place of the game's servers in a test: keeps what was asked, and lets a function answer.
struct CannedServer : engine::Transport {
    struct Reply {
        int status = 200;  // 0: none comes
        std::string body;
    };
    using Answer = std::function<Reply(const engine::Exchange&)>;

    static CannedServer& Install(Answer answer) {
        auto server = std::make_unique<CannedServer>();
        CannedServer& installed = *server;
        installed.answer = std::move(answer);
        engine::TheWeb().hosts.Set("api.noctavia.example", "https://api.noctavia.example");
        engine::TheWeb().SetTransport(std::move(server));
        return installed;
    }
    void Send(std::shared_ptr<engine::Exchange> exchange) override {
        asked.push_back(exchange);
        const Reply reply = answer(*exchange);
        if (reply.status != 0) engine::AnswerExchange(*exchange, reply.status, reply.body);
    }

    Answer answer;
    std::vector<std::shared_ptr<engine::Exchange>> asked;
};
