# make play | test | soak | bench | balance | figures | check | names        SAN=1: with the address and undefined-behaviour sanitizers
BUILD = $(if $(SAN),build-san,build)
OPTIONS = $(if $(SAN),-DSAN=ON) $(if $(CI),-DSTRICT=ON)
export LSAN_OPTIONS = suppressions=$(CURDIR)/tests/leaks.txt:print_suppressions=0

play: configure  # the game alone: what tests and measurements need takes far longer
	@echo "Building the game; the first time takes some minutes."
	@cmake --build $(BUILD) --target valdric
	@$(BUILD)/valdric $(ARGS)

test: build
	@ctest --test-dir $(BUILD) -j$$(nproc) --timeout $(if $(SAN),900,120) --output-on-failure $(TEST)

soak: build  # the tests that walk at random, each for SOAK seconds; TEST="-R Presses" chooses
	@SOAK=$(or $(SOAK),3600) ctest --test-dir $(BUILD) -j$$(nproc) --timeout 20000 --output-on-failure $(or $(TEST),-R Random)
	@grep -h "seeds from" $(BUILD)/Testing/Temporary/LastTest.log

bench: build
	@cmake --build $(BUILD) --target measurements
	@BUILD=$(BUILD) bench/run.sh

balance: build  # scripted players fight all maps; ARGS as bench/campaign.cpp says
	@cmake --build $(BUILD) --target campaign
	@$(BUILD)/bench/campaign $(ARGS)

figures: build  # whole battles bit by bit: the same before and after what should change none
	@cmake --build $(BUILD) --target figures
	@$(BUILD)/bench/figures $(ARGS)

names: FILES ?= $(shell git diff --name-only --diff-filter=d HEAD -- '*.cpp')
names:  # are they written as .clang-tidy says? Of what has changed, or of FILES
	@command -v clang-tidy-16 >/dev/null || { echo "This needs the Debian package clang-tidy-16."; exit 1; }
	@cmake -S . -B build-names -G Ninja -DUNITY=OFF -DCCACHE=OFF -DCMAKE_DISABLE_PRECOMPILE_HEADERS=ON >/dev/null
	@for file in $(FILES); do clang-tidy-16 --quiet -p build-names --extra-arg=-include$(CURDIR)/src/precompiled.h $$file 2>/dev/null; done

check: build
	@$(BUILD)/valdric --check

configure:
	@tools/install.sh
	@cmake -S . -B $(BUILD) -G Ninja $(OPTIONS) >/dev/null

build: configure
	@cmake --build $(BUILD)

.PHONY: play test soak bench balance figures names check configure build
