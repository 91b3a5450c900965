/*
 * Gathers the functions of all features into one Registry and turns replies into bytes. Feature
 * objects enter themselves into a static list; the Registry's constructor walks it by name and
 * calls each function, which fills the maps of handlers and hooks. Encode completes the status of
 * a reply, and Words takes control lines apart.
 */
#include "server/frame/registry.h"

#include <google/protobuf/descriptor.h>

#include "engine/base/parts.h"
#include "protocol/messages.h"
#include "protocol/parse.h"

namespace Server {

namespace {
auto& AllFeatures() {
    // A static inside a function is built on first use, so Feature objects in other sources can be
    // added whatever the order of initialization.
    static std::multimap<std::string, void (*)(Registry&)> features;
    return features;
}
}  // namespace

Feature::Feature(const char* name, void (*addTo)(Registry&)) {
    AllFeatures().emplace(name, addTo);
}

Registry::Registry() {
    for (const auto& [name, addTo] : AllFeatures()) {
        registering = name;
        addTo(*this);
    }
}

void Registry::Own(int cmd, Handler handler) {
    std::string& owner = owners[cmd];
    // The first handler from outside kBasics stays; a later one only leaves a message in
    // conflicts.
    if (owner != Feature::kBasics) {
        conflicts.push_back(Format("{0} is handled by {1} and by {2}", cmd, owner, registering));
        return;
    }
    owner = registering;
    handlers[cmd] = std::move(handler);
}

void Registry::Login(std::function<void(Call&, GameProto::Login_data&)> fill) {
    After(CmdProto::GetGameInfo, std::move(fill));
}

void Registry::EachStart(Hook check) {
    EachStart([check = std::move(check)](World& world) {
        for (Player* player : world.People()) {
            Call call{world, *player};
            check(call);
        }
    });
}

void Registry::Control(const std::string& usage, const std::string& help, std::function<void(Call&, Words&)> obey) {
    controls[Words(usage).Word()] = {usage + "  " + help, std::move(obey)};
}

void Registry::Parse(const std::string& bytes, google::protobuf::Message& message) {
    if (!ParseMessage(bytes, message)) throw std::runtime_error("no " + message.GetTypeName());
}

std::string Registry::Encode(google::protobuf::Message& reply, int refusal) {
    const auto* status = reply.GetDescriptor()->FindFieldByName("status");
    const bool isCommon =
        status && !status->is_repeated() && status->enum_type() == GameProto::Game_common_status_descriptor();
    // A status that the handler has set is kept: with a refusal of 7, a status of 0 becomes 7, but
    // 3 remains 3.
    if (isCommon && reply.GetReflection()->GetEnumValue(reply, status) == 0) {
        reply.GetReflection()->SetEnumValue(&reply, status,
                                            refusal == 0 ? GameProto::GAME_COMMON_STATUS_SUCCESS : refusal);
    }
    return reply.SerializeAsString();
}

std::string Registry::PlainReply(int refusal) {
    GameProto::Game_common_response reply;
    return Encode(reply, refusal);
}

std::string Words::Word() {
    if (rest.empty()) throw std::invalid_argument("a word is missing");
    const std::size_t space = rest.find(' ');
    std::string word = rest.substr(0, space);
    // "give 5" leaves "5". Without a space everything is erased; npos + 1 would wrap to 0 and
    // erase nothing.
    rest.erase(0, space == std::string::npos ? space : space + 1);
    return word;
}

std::int64_t Words::Number() {
    const std::string text = Word();
    const auto number = ReadNumber<std::int64_t>(text);
    if (!number) throw std::invalid_argument("no number: " + text);
    return *number;
}

}  // namespace Server
