/*
 * Frames one question: title, help, input and error, tied together for assistive technology. A
 * single generated id is the root of the other ids, which the input then refers to. The answer
 * itself passes straight through to AnswerInput, and the caller decides when an error is shown.
 */
import { type Ref, useId } from 'react'
import { ariaTrue } from '@/kit/forms/aria'
import { FieldError } from '@/kit/forms/field'
import { cn } from '@/kit/foundation/cn'
import type { AnswerInputProps } from './answer-control'
import { AnswerInput, type BooleanTexts } from './answer-input'
import { ANSWERING_COPY } from './answering-copy'

interface QuestionFieldProps
  extends Pick<AnswerInputProps, 'question' | 'value' | 'onChange' | 'disabled'>,
    BooleanTexts {
  /**
   * Both the message and the invalid state of the input come from this text.
   */
  error?: string
  /** "lg" is for a question that has the page to itself. */
  size?: 'md' | 'lg'
  /** With it the title can take the focus. */
  titleRef?: Ref<HTMLHeadingElement>
  className?: string
}

export function QuestionField({ error, size = 'md', titleRef, className, ...input }: QuestionFieldProps) {
  const { title, help, required } = input.question
  const id = useId()
  const isLarge = size === 'lg'
  // A question alone on the page is its main heading; in a list it ranks lower.
  const Title = isLarge ? 'h1' : 'h3'
  // Names just the parts that have text: with help and no error it holds the help id alone. With
  // neither it is an empty string, which is passed on as undefined to leave the attribute out.
  const describedBy = [help && `${id}-help`, error && `${id}-error`].filter(Boolean).join(' ')

  return (
    <div data-slot="question-field" className={cn('flex min-w-0 flex-col', isLarge ? 'gap-6' : 'gap-3', className)}>
      <div className="wrap-anywhere flex flex-col gap-1">
        <Title
          ref={titleRef}
          id={id}
          tabIndex={titleRef ? -1 : undefined}
          className={cn('outline-none', isLarge ? 'text-title-2' : 'text-headline')}
        >
          <bdi>{title}</bdi>
          {!required && <span className="font-normal text-caption text-ink-2">{ANSWERING_COPY.optional}</span>}
        </Title>
        {help && (
          <p id={`${id}-help`} className="text-body-sm text-ink-2">
            <bdi>{help}</bdi>
          </p>
        )}
      </div>
      <AnswerInput
        aria-labelledby={id}
        aria-describedby={describedBy || undefined}
        aria-invalid={ariaTrue(error)}
        {...input}
      />
      <FieldError id={`${id}-error`}>{error}</FieldError>
    </div>
  )
}
