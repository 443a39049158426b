// A member at another value for a while.
#pragma once

#include <type_traits>
#include <utility>

// Gives the old value back however the while ends: in an engine a quit can come out of any call that lets time pass.
//
//     const Meanwhile drawing(vl_screen, &ck_statusSurface);
template <class Value>
class Meanwhile {
public:
    Meanwhile(Value &member, std::type_identity_t<Value> value) : member(member), before(std::move(member)) {
        member = std::move(value);
    }
    ~Meanwhile() { member = std::move(before); }
    Meanwhile(const Meanwhile &) = delete;
    Meanwhile &operator=(const Meanwhile &) = delete;

private:
    Value &member;
    Value before;
};
