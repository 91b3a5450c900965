/*
 * Pins the protocol down to its bytes, so that a change to a schema cannot go unnoticed. One test
 * counts the declarations in each schema, and another converts examples from text to bytes and
 * back. The helpers find message types by name at run time, so a single table can hold examples of
 * many types. The remaining tests give `ParseMessage` input that this program would not write
 * itself: other encodings, unknown fields, invalid text, messages cut short and excessive nesting.
 */
#include <google/protobuf/descriptor.pb.h>
#include <google/protobuf/text_format.h>
#include <google/protobuf/util/message_differencer.h>
#include <gtest/gtest.h>

#include <cstdio>
#include <memory>

#include "protocol/messages.h"
#include "protocol/parse.h"
#include "server.pb.h"

using google::protobuf::Descriptor;
using google::protobuf::DescriptorPool;
using google::protobuf::FileDescriptor;
using google::protobuf::Message;
using google::protobuf::MessageFactory;
using google::protobuf::TextFormat;
using google::protobuf::util::MessageDifferencer;

namespace {

std::unique_ptr<Message> NewMessage(const std::string& package, const std::string& type) {
    // The generated pool knows the types compiled into the program by their full names, such as
    // "ConfProto.Loot_Data". A misspelled name yields null and is reported by the exception below.
    const Descriptor* descriptor = DescriptorPool::generated_pool()->FindMessageTypeByName(package + "." + type);
    if (!descriptor) throw std::invalid_argument("no message " + type);
    // `New` hands over ownership of an empty message of the type that the prototype has.
    return std::unique_ptr<Message>(MessageFactory::generated_factory()->GetPrototype(descriptor)->New());
}

std::unique_ptr<Message> FromText(const std::string& package, const std::string& type, const std::string& text) {
    auto message = NewMessage(package, type);
    // Fails if the text names a field that the type does not have, so a renamed field breaks its
    // example here, before any bytes are compared.
    if (!TextFormat::ParseFromString(text, message.get())) throw std::invalid_argument(type + " has no " + text);
    return message;
}

std::string Bytes(std::string_view hex) {
    std::string bytes;
    // Each step covers two digits and the space after them. The last pair needs no space, and an
    // empty text gives no bytes.
    for (std::size_t at = 0; at < hex.size(); at += 3) {
        bytes += static_cast<char>(std::stoi(std::string(hex.substr(at, 2)), nullptr, 16));
    }
    return bytes;
}

std::string Hex(std::string_view bytes) {
    std::string hex;
    for (unsigned char byte : bytes) {
        // Room for two digits, a space and the terminating zero. The loop variable is unsigned so
        // that 0xFF prints as FF and not as a negative number widened to eight digits.
        char digits[4];
        std::snprintf(digits, sizeof digits, "%02X ", byte);
        hex += digits;
    }
    // Removes the space after the last byte. The check is needed because an empty message has no
    // bytes, and `pop_back` must not be called on an empty string.
    if (!hex.empty()) hex.pop_back();
    return hex;
}

struct Example {
    const char* type;
    // In protobuf's text format. When an example is only read, as in
    // `ReadsWhatOtherVersionsWrite`, this must match the printed message character for character.
    const char* content;
    // Pairs of hex digits. Each field starts with a key, its number times 8 plus its kind: 30 is
    // field 6 holding a number, 1A is field 3 with a length. Numbers have seven bits per byte,
    // lowest first: 90 1C is 16 + 28 * 128 = 3600. A negative int32 such as -1 takes ten bytes,
    // because it is widened to 64 bits. Floats take four bytes, low byte first: 00 00 00 3F is
    // 0.5.
    const char* bytes;
};

// Saved files and the server use this format, so these bytes must never change.
constexpr Example kConfigExamples[] = {
    {"Harvest_Event_Data", "id: 5 count: -1", "08 05 30 FF FF FF FF FF FF FF FF FF 01"},
    {"Tap_Event_Data", "id: 1 discount: 0.5 extra_output_rate: 500 click_times: [2, 5]",
     "08 01 4D 00 00 00 3F 80 01 F4 03 8A 01 02 02 05"},
    {"Tap_Event_Data", "id: 1 output_type: 1 is_destroy: true output_in_bubble: true", "08 01 10 01 A0 01 01 A8 01 01"},
    {"Destruct_Event_Data", "id: 3 hp: 50 output_count: [1, 3] output_items { type: 1 index: 5 rate: 10000 }",
     "08 03 10 32 1A 02 01 03 22 07 08 01 10 05 18 90 4E"},
    {"Merge_Event_Data", "id: 10 merge_list: [11, 12] target_id: 20 extra_rate2: 300 extra_item_count3: [1, 2]",
     "08 0A 12 02 0B 0C 18 14 80 01 AC 02 92 01 02 01 02"},
    {"Loot_Data", "id: 2 output_items {}", "08 02 12 00"},
    {"Timed_Chest_Data", "id: 3 type: 1 weight: 50 unlock_time: 3600 skip_need_diamond: 20 output_index: 72601",
     "08 03 10 01 18 32 20 90 1C 28 14 30 99 B7 04"},
    {"Timed_Chest_Data_Config", "list { id: 3 unlock_time: 3600 }", "0A 05 08 03 20 90 1C"},
    {"Monster_Attributes_Data",
     "id: 7 attack_distance: [1.5, 3.0] bullet_speed: 2 front_time: 0.5 bullet_count: 3 yoke_tag: 2",
     "08 07 72 08 00 00 C0 3F 00 00 40 40 7D 00 00 00 40 85 01 00 00 00 3F 90 01 03 CA 01 01 02"},
    {"Enemy_Data",
     "id: 9 stay_time: [30, 60] break_event_rate: 70 pollute_event_rate: 30 attack_distance: [1, 2] "
     "bullet_interval: 0.2",
     "08 09 12 02 1E 3C 18 46 20 1E 3A 08 00 00 80 3F 00 00 00 40 6D CD CC 4C 3E"},
    {"Enemy_Data_Config", "list { id: 9 }", "0A 02 08 09"},
    {"Enemy_Data_Config", "", ""},
    {"Level_Data",
     "id: 1 need_ap: 5 challenge_level: true finish_condition: 20101 need_count: 3 image_path: 'a' camera: [12, 8]",
     "08 01 18 05 20 01 28 85 9D 01 30 03 92 02 01 61 AA 02 02 0C 08"},
    {"Level_Data",
     "id: 2 free_reward1 { type: 1 index: 2 rate: 50 } wind_output_speed: [0.5, 1.5] challenge_level1: 120",
     "08 02 6A 06 08 01 10 02 18 32 AA 01 08 00 00 00 3F 00 00 C0 3F C8 01 78"},
    {"Map_Unlock_Data", "id: 3 type: 1 count: 500 bar_pos: [10, 12] area { x: 10 y: 12 } area { x: 11 y: 12 }",
     "08 03 10 01 20 F4 03 2A 02 0A 0C 32 04 08 0A 10 0C 32 04 08 0B 10 0C"},
    {"Map_Unlock_Data", "id: 4 area {}", "08 04 32 00"},
    {"Level_Data_Config", "list { id: 1 }", "0A 02 08 01"},
    {"Vip_Data", "id: 1 chest_reduce_rate: 0.5 double_signin: true image_path: 'a'",
     "08 01 55 00 00 00 3F 68 01 8A 01 01 61"},
    {"Rank_Data", "id: 3 reward { type: 1 index: 2 rate: 50 } count: [1, 3]",
     "08 03 3A 06 08 01 10 02 18 32 42 02 01 03"},
    {"Role_Exp_Data_Config", "list { id: 1 exp: 120 }", "0A 04 08 01 10 78"},
    {"Alliance_Science_Data", "type: 2 level: 3 single_cost: [10, 90]", "10 02 18 03 32 02 0A 5A"},
    {"Build_Shop_Data", "id: 101 increase_related: [102, 103] skip_need_diamond: 30", "08 65 32 02 66 67 50 1E"},
    {"Daily_Transaction_Data",
     "id: 7 need_count: [0, 5] reward_items { type: 1 index: 2 rate: 50 } reward_count: 2 "
     "extra_reward_item { type: 1 index: 2 rate: 50 }",
     "08 07 2A 02 00 05 32 06 08 01 10 02 18 32 38 02 4A 06 08 01 10 02 18 32"},
    {"Building_Attributes_Data", "time: 3600", "18 90 1C"},
    {"Activity_Data", "only_id: 7 activity_type: 14 name_en: 'a' discount: 0.5 status: true any_data {}",
     "08 07 10 0E 22 01 61 55 00 00 00 3F 90 01 01 92 02 00"},
    {"Activity_Data", "merge_act_product {}", "CA 01 00"},
    {"Activity_Data", "any_data { type_url: 'x' value: '\\001' }", "92 02 06 0A 01 78 12 01 01"},
    {"Activity_Data", "price_cn: 6", "85 01 00 00 C0 40"},
    {"Activity_Data", "index_price_cn: -1", "E8 01 FF FF FF FF FF FF FF FF FF 01"},
    {"Activity_Data", "end_time: 4294967296 pause_time: 1", "38 80 80 80 80 10 C0 01 01"},
    {"Activity_Data", "str_pause_time: 'a' min_version: '1.0' max_level: 60", "82 02 01 61 8A 02 03 31 2E 30 A8 02 3C"},
    {"Activity_Data", "reward_data_list { id: 1 count: 2 } reward_data_list {}", "7A 04 08 01 10 02 7A 00"},
    {"Activity_Data_Config", "only_id: 3 list {}", "0A 00 10 03"},
    {"Daily_Share_Info", "name_en: 'a' rewards { id: 1 }", "12 01 61 2A 02 08 01"},
    {"Daily_Share_Data", "data {}", "0A 00"},
    {"Server_addr", "name: 'a' addr: 'b'", "0A 01 61 12 01 62"},
    {"Shop_Data", "id: 1 index: 2 type: 3 price: 10 cost_increase: 5 currency: 2 activate_glory_free: true",
     "08 01 10 02 18 03 28 0A 38 05 40 02 50 01"},
    {"Convert_Shop_Item_Config", "shop_item { id: 1 } type: CON_CHEST_SHOP", "0A 02 08 01 10 02"},
    {"Convert_Shop_Config", "shop_list { shop_item { id: 1 } type: CON_CHEST_SHOP }", "0A 06 0A 02 08 01 10 02"},
    {"Timed_Shop_Data", "id: 1 items { type: 1 index: 2 rate: 3 } pos: 1 weight: 10 buy_count: [1, 3]",
     "08 01 12 06 08 01 10 02 18 03 18 01 20 0A 52 02 01 03"},
    {"Shield_Data", "id: 1 name: 'a' time: 3600 cost: 100", "08 01 12 01 61 18 90 1C 20 64"},
    {"Convert_Rank_Reward_Data",
     "id: 1 rank_id: 1 range: [1, 3] reward_list { reward_list { id: 2 count: 5 } } reward_list {}",
     "08 01 10 01 1A 02 01 03 22 06 0A 04 08 02 10 05 22 00"},
    {"Convert_Rank_Reward_Data", "range: -1", "1A 0A FF FF FF FF FF FF FF FF FF 01"},
    {"Convert_Reward_List", "list { id: 1 }", "0A 02 08 01"},
    {"Sign_Data", "cur_daily {}", "12 00"},
    {"Sign_Data", "cur_daily { month: 5 }", "12 02 18 05"},
    {"Sign_Data", "time_stage { day: 1 } next_daily { month: 2 } welfare { id: 1 }",
     "0A 02 08 01 1A 02 18 02 22 02 08 01"},
    {"Daily_Reward_Data", "stage_reward {} stage_reward { list { id: 1 } }", "12 00 12 04 0A 02 08 01"},
    {"Welfare", "id: 1001 count: 1 bank_diamond: 50 vip_score: 10", "08 E9 07 10 01 30 32 38 0A"},
    {"Daily_Time_Stage_Data", "time: 3600 reward_list_2 { id: 2 count: 3 }", "08 90 1C 1A 04 08 02 10 03"},
    {"Special_reward_data", "list { day: 1 reward_3 { id: 5 } }", "0A 06 08 01 22 02 08 05"},
    {"Daily_Check_Data_Config", "list { id: 1 day: 1 reward { id: 3 count: 2 } }",
     "0A 0A 08 01 10 01 1A 04 08 03 10 02"},
    {"Spawn_Event_Data", "cooldown: -1", "20 FF FF FF FF FF FF FF FF FF 01"},
    {"Dead_Land_Data", "saturation: 0.5", "15 00 00 00 3F"},
};
// Kept apart because these types are looked up in another package. In the first example the key
// itself needs two bytes: field 16 gives 16 * 8 = 128, written as 80 01.
constexpr Example kGameExamples[] = {
    {"Map_object_data", "dead_time: 1", "80 01 01"},
    {"Alliance_base_data", "condition {}", "2A 00"},
    {"Alliance_delete_apply_event", "delete_all_apply: true", "10 01"},
    {"Plunder_check_data", "AI_flag: true", "08 01"},
};

/// Counts the declarations of a file or a message, including nested types.
template <class Scope, class Totals>
void Count(const Scope& scope, Totals& totals) {
    for (int i = 0; i < scope.enum_type_count(); ++i) {
        ++totals.enums;
        totals.values += scope.enum_type(i)->value_count();
    }
    // Calls `Count` again for each message, so enums and messages at any depth are added to the
    // same totals.
    auto count = [&](const Descriptor& message) {
        // Protobuf creates a hidden message for the entries of each map field. It is skipped with
        // its two fields, while the map field itself is counted in the message that declares it.
        if (message.options().map_entry()) return;
        ++totals.messages;
        totals.fields += message.field_count();
        Count(message, totals);
    };
    // A file and a message name their inner messages differently. The choice must be made at
    // compile time, because neither type has the functions used in the other branch.
    if constexpr (std::is_same_v<Scope, FileDescriptor>) {
        for (int i = 0; i < scope.message_type_count(); ++i) count(*scope.message_type(i));
    } else {
        for (int i = 0; i < scope.nested_type_count(); ++i) count(*scope.nested_type(i));
    }
}

void ExpectExample(const std::string& package, const Example& example) {
    // Adds the type and content to each failure below, since all examples share these lines.
    SCOPED_TRACE(std::string(example.type) + " " + example.content);
    auto message = FromText(package, example.type, example.content);
    // First direction: the content must be written as exactly these bytes, including the order of
    // the fields.
    EXPECT_EQ(Hex(message->SerializeAsString()), example.bytes);

    auto read = NewMessage(package, example.type);
    // Second direction, starting from the listed bytes and not from those just written. A failure
    // here leaves only this function, so the remaining examples are still checked.
    ASSERT_TRUE(ParseMessage(Bytes(example.bytes), *read));
    EXPECT_TRUE(MessageDifferencer::Equals(*message, *read)) << read->ShortDebugString();
}

}  // namespace

TEST(Wire, EverySchemaIsComplete) {
    struct Totals {
        // Any declaration leads to its file. The last schema has no messages, so its file is found
        // through an enum.
        const FileDescriptor* file;
        // Nested declarations are included, map entries are not. Whoever adds or removes a
        // message, field, enum or enum value must adjust the numbers.
        int messages, fields, enums, values;
    } schemas[] = {
        {RechargeProto::Ticket_info::descriptor()->file(), 11, 28, 7, 62},
        {GameToken::Push_token_request::descriptor()->file(), 2, 7, 1, 2},
        {ConfProto::Item::descriptor()->file(), 256, 1082, 9, 135},
        {GameProto::Login_data::descriptor()->file(), 203, 851, 36, 225},
        {GameProto::Login_event::descriptor()->file(), 311, 915, 43, 505},
        {ServerProto::BanRequest::descriptor()->file(), 33, 128, 7, 181},
        {CmdProto::AccessCmd_descriptor()->file(), 0, 0, 15, 516},
    };
    for (const Totals& expected : schemas) {
        Totals found{expected.file, 0, 0, 0, 0};
        Count(*expected.file, found);
        // Compares four numbers at once, so a failure shows all of them side by side.
        EXPECT_EQ(std::tie(found.messages, found.fields, found.enums, found.values),
                  std::tie(expected.messages, expected.fields, expected.enums, expected.values))
            << expected.file->name();
    }
}

TEST(Wire, MessagesHaveTheAgreedBytes) {
    // The table does not name the package, so each one must be passed with its own.
    for (const Example& example : kConfigExamples) ExpectExample("ConfProto", example);
    for (const Example& example : kGameExamples) ExpectExample("GameProto", example);
}

TEST(Wire, ReadsWhatOtherVersionsWrite) {
    // Field 3 comes as single numbers (key 18) and as a packed list (key 1A), which must join to
    // 1, 3, 5. A message in two parts is merged: its lists are joined, and the later month 7
    // replaces 5. For a map key sent twice, the last value wins. Unknown fields, and known ones of
    // the wrong kind, are kept rather than dropped.
    struct Case {
        const char* what;
        const char* package;
        Example example;
        // The bytes after reading and writing once more. They may differ from the input: lists
        // become packed, parts are joined, and unknown fields move behind the known ones. For
        // example, 98 06 is the key of field 99 (24 + 6 * 128 = 792 = 99 * 8); it arrives first
        // and leaves last.
        const char* writtenAgain;
    } cases[] = {
        {"list values one by one and packed",
         "ConfProto",
         {"Destruct_Event_Data", "output_count: 1 output_count: 3 output_count: 5", "18 01 18 03 1A 01 05"},
         "1A 03 01 03 05"},
        {"a message in two parts",
         "ConfProto",
         {"Sign_Data", "cur_daily { day_reward { } day_reward { } month: 7 }", "12 04 0A 00 18 05 12 04 0A 00 18 07"},
         "12 06 0A 00 0A 00 18 07"},
        {"an unknown field", "GameProto", {"Common_item", "id: 5 99: 1", "98 06 01 08 05"}, "08 05 98 06 01"},
        {"a known field of another kind",
         "GameProto",
         {"Common_item", "count: 2 1: \"A\"", "0A 01 41 10 02"},
         "10 02 0A 01 41"},
        {"a number that the enum does not name",
         "GameProto",
         {"Game_common_response", "status: 9999", "08 8F 4E"},
         "08 8F 4E"},
        {"a map key twice",
         "GameProto",
         {"Monster_skin_data", "equip_map { key: 1 value: 3 }", "12 04 08 01 10 02 12 04 08 01 10 03"},
         "12 04 08 01 10 03"},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        auto message = NewMessage(each.package, each.example.type);
        ASSERT_TRUE(ParseMessage(Bytes(each.example.bytes), *message));
        // Unknown fields are printed with their number instead of a name, as in "99: 1", so this
        // also shows that they were kept.
        EXPECT_EQ(message->ShortDebugString(), each.example.content);
        EXPECT_EQ(Hex(message->SerializeAsString()), each.writtenAgain);
    }
}

TEST(Wire, RepairsInvalidTextAtEveryDepth) {
    GameProto::Notice_data_response sent;
    sent.set_status(GameProto::GAME_COMMON_STATUS_SUCCESS);
    sent.mutable_list()->add_list()->set_title("Fire?works");
    sent.mutable_list()->add_list()->set_title("节日");
    // Appends field 99, which the type does not know, to see whether it survives the repair.
    std::string bytes = sent.SerializeAsString() + Bytes("98 06 01");
    // 0xFF never occurs in valid UTF-8. It replaces a single byte, so the lengths of the text and
    // of the messages around it remain correct, and only the text is invalid.
    bytes[bytes.find('?')] = '\xFF';

    GameProto::Notice_data_response received;
    ASSERT_TRUE(ParseMessage(bytes, received));
    // The replacement character takes the place of the one wrong byte, and the letters on both
    // sides are kept. The text lies two messages deep, so the repair must reach inner messages
    // too.
    EXPECT_EQ(received.list().list(0).title(), "Fire\uFFFDworks");
    // Valid text beyond ASCII must not be changed by the repair.
    EXPECT_EQ(received.list().list(1).title(), "节日");
    EXPECT_EQ(received.status(), GameProto::GAME_COMMON_STATUS_SUCCESS);
    EXPECT_TRUE(received.SerializeAsString().ends_with(Bytes("98 06 01")));

    // The last ten bytes are the three of the unknown field, the six of the second title and the
    // length before it. The lengths of the enclosing messages now reach beyond the end, which must
    // be refused and not repaired.
    EXPECT_FALSE(ParseMessage(std::string_view(bytes).substr(0, bytes.size() - 10), received)) << "cut off";
}

TEST(Wire, RefusesMessagesNestedTooDeeply) {
    GameProto::Map_object_data object;
    std::string bytes;
    // Each round wraps the bytes so far in one more object, beginning with an empty one.
    // Protobuf's own default limit is 100 levels, so 1000 is far beyond it.
    for (int depth = 0; depth < 1000; ++depth) {
        google::protobuf::UnknownFieldSet outer;
        // Writes the field by its number, so no tree of 1000 real objects has to be built. The
        // field set holds its own copy of `bytes`, which is why the next line can overwrite them.
        outer.AddLengthDelimited(GameProto::Map_object_data::kIncludeObjectsFieldNumber, bytes);
        outer.SerializeToString(&bytes);
    }
    // Must return false and not exhaust the stack.
    EXPECT_FALSE(ParseMessage(bytes, object));
}
