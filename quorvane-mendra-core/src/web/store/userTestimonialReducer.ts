/*
 * Replaces the stored testimonials with the loaded list, without merging them.
 */
import { createReducer, withSlice } from './actions';

export const userTestimonialReducer = createReducer({
  LOAD_USER_TESTIMONIAL: (state, { userTestimonials }) =>
    withSlice(state, 'testimonialState', { testimonials: userTestimonials }),
});
