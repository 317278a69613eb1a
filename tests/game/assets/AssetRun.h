#pragma once
#include <fstream>

#include "../TestRun.h"
#include "engine/files/Resources.h"
#include "engine/web/AnswerBody.h"
#include "engine/web/Web.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"

// Answers by the last part of an address, at once or when it is told to.
struct AssetServer {
    std::map<std::string, std::string> files;
    std::map<std::string, int> asked;
    bool isSlow = false;
    std::vector<std::shared_ptr<engine::Exchange>> waiting;

    void Answer() {
        for (const auto& exchange : std::exchange(waiting, {})) {
            const auto file = files.find(NameIn(*exchange));
            exchange->status = file == files.end() ? 404 : 200;
            exchange->statusLine = std::to_string(exchange->status);
            if (engine::AnswerBody body(*exchange); file != files.end() && body.Write(file->second)) body.Finish();
            exchange->over = true;
        }
    }
    static std::string NameIn(const engine::Exchange& exchange) {
        const std::string address = exchange.url.substr(0, exchange.url.find('?'));
        return address.substr(address.rfind('/') + 1);
    }

    struct Line : engine::Transport {
        explicit Line(AssetServer& to) : server(to) {}
        void Send(std::shared_ptr<engine::Exchange> exchange) override {
            ++server.asked[NameIn(*exchange)];
            server.waiting.push_back(std::move(exchange));
            if (!server.isSlow) server.Answer();
        }
        AssetServer& server;
    };
};

// A run with some resources of its own before the game's, and a server for catalogues and bundles.
struct AssetRun : TestRun {
    explicit AssetRun(const std::map<std::string, std::string>& files = {}) {
        for (const auto& [name, text] : files) Author(name, text);
        Connect();
    }
    void Author(const std::string& name, const std::string& text) const {
        const std::filesystem::path file = folder + "/resources/" + name;
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file) << text;
        engine::TheResources().AddRoot(folder + "/resources");
    }
    void Connect() {
        engine::TheWeb().SetTransport(std::make_unique<AssetServer::Line>(server));
        for (const char* host : {"assets.noctavia.example", "bundles.noctavia.example"})
            engine::TheWeb().hosts.Set(host, "http://server.test");
    }
    void NextRun() {
        TestRun::NextRun();
        engine::TheResources().AddRoot(folder + "/resources");
        Connect();
    }

    static game::AddressablesLoader& Loader() { return game::Singleton::AddressablesLoader(); }
    static std::size_t LiveHandles() { return platform::TheAddressables().LiveHandles(); }
    void Enter(game::Scenes scene) {
        Loader();
        game::MessageBus::AnnouceHighPriorityMessage({game::MessageBusType::OnSceneLoaded, scene});
        Frames();
    }
    template <class T>
    T Await(const engine::Task<T>& task) {
        for (int i = 0; i < 600 && !task.Done(); ++i) Frames();
        if (!task.Done()) throw std::runtime_error("it does not end");
        return task.Result();
    }

    AssetServer server;
};
