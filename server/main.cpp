#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <iostream>

#include "engine/base/clock.h"
#include "server/game_server.h"

namespace {
constexpr const char* kUsage =
    "game_server --data FOLDER --content FOLDER [--game PORT] [--http PORT] [--normal] [--control] [--web-control]\n"
    "  --normal   clients take the players' way in place of that of app reviews\n"
    "  --packs FOLDER  offer these asset packs to clients that take the players' way\n"
    "  --veteran  a new player begins at level 20, past all guides, with creatures and currencies\n"
    "  --garden FILE  a new player begins in this garden, as scripts/make-veteran writes one\n"
    "  --no-guides  a new player meets no guide\n"
    "  --language NAME  what is sent in one language only is English if that is the name, else Chinese\n"
    "  --nonsense SEED  spoil one field of most replies and pushes\n"
    "  --date MS  its clock begins at so many milliseconds since 1970\n"
    "  --control  obey lines from the standard input until it ends; \"help\" lists them\n"
    "  --web-control  obey the same as pages: /control/swallow+2\n";
}

int main(int count, char** words) {
    ServerOptions options;
    std::string garden;
    bool isControlled = false;
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        const auto next = [&] { return ++i < count ? std::string(words[i]) : std::string(); };
        if (word == "--data") {
            options.data = next();
        } else if (word == "--content") {
            options.content = next();
        } else if (word == "--game") {
            options.gamePort = std::atoi(next().c_str());
        } else if (word == "--http") {
            options.httpPort = std::atoi(next().c_str());
        } else if (word == "--normal") {
            options.isReview = false;
        } else if (word == "--packs") {
            options.packs = next();
        } else if (word == "--veteran") {
            options.isVeteran = true;
            options.vipPoints = 1360;  // VIP 3, which unlocks fights in the arena
        } else if (word == "--garden") {
            garden = next();
        } else if (word == "--no-guides") {
            options.skipsGuides = true;
        } else if (word == "--language") {
            options.isEnglish = next() == "English";
        } else if (word == "--nonsense") {
            options.nonsenseSeed = std::atoi(next().c_str());
        } else if (word == "--date") {
            ClockControl::SetDate(std::atoll(next().c_str()));
        } else if (word == "--web-control") {
            options.obeysWeb = true;
        } else if (word == "--control") {
            isControlled = true;
        } else {
            std::fputs(kUsage, stderr);
            return 2;
        }
    }
    if (options.data.empty() || options.content.empty()) {
        std::fputs(kUsage, stderr);
        return 2;
    }

    try {
        GameServer server(options);
        const std::string wrong = garden.empty() ? "" : server.Control("garden " + garden);
        if (!wrong.empty()) throw std::runtime_error(wrong);
        std::cout << "game " << server.GamePort() << " http " << server.HttpPort() << std::endl;
        for (std::string line; isControlled && std::getline(std::cin, line);) {
            std::cout << server.Control(line) << std::endl;
        }
        if (!isControlled) pause();
    } catch (const std::exception& error) {
        std::cerr << error.what() << std::endl;
        return 1;
    }
}
