// Counts the memory that a program asks for: what is measured may not allocate where it runs hundreds of times a frame.
// For one source file of a program.
#pragma once

#include <cstdint>
#include <cstdlib>
#include <new>

static int64_t allocations = 0;

[[gnu::noinline]] void *operator new(size_t size) {
    ++allocations;
    if (void *memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void *memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void *memory, size_t) noexcept { std::free(memory); }
